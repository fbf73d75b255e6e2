namespace Lumavale.Engine;

/// <summary>How a sound is struck; its layers are told this.</summary>
/// <param name="Transpose">Semitones above what is written.</param>
/// <param name="Hold">Seconds for which a player would hold the note; struck and plucked layers ring as they like.</param>
/// <param name="Force">0 for a touch, 1 for a blow: more force is brighter, not only louder.</param>
/// <param name="Random">Everything accidental comes from here, so that a recipe sounds the same each time it is rendered.</param>
readonly record struct Strike(float Transpose, float Hold, float Force, Random Random);
