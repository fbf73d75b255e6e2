namespace Lumavale.Match3;

/// <summary>Replaces single levels of another track.</summary>
public sealed class Match3LevelTrackOverride : Match3LevelTrack
{
    public required Match3LevelTrack FallbackLevelTrack { get; set; }
}
