namespace Lumavale.Match3;

/// <summary>A factory with the parameters of the tiles it makes.</summary>
public sealed record PropertyConfig(Match3ObstaclePreset? Preset, TileFactory? Factory)
{
    // For authored files, whose reader sets the properties afterwards.
    PropertyConfig() : this(Preset: null, Factory: null) { }

    public Match3ObstaclePreset? Preset { get; set; } = Preset;

    public TileFactory? Factory { get; set; } = Factory;
}
