namespace Lumavale.Engine;

/// <summary>Some bars that belong together, usually eight.</summary>
public sealed class MusicSection
{
    public required string Name { get; set; }

    /// <summary>Name of another section, whose chords and lines are taken over, except for the instruments that this one writes itself.</summary>
    public string Like { get; set; } = "";

    public ChordRow? Chords { get; set; }

    public MusicLine[] Lines { get; set; } = [];
}
