namespace Lumavale.Match3;

/// <summary>Levels that are found by name and have no numbers.</summary>
public sealed class Match3LevelTrackUnordered : Match3LevelTrack;
