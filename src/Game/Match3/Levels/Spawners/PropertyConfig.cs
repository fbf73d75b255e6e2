namespace Lumavale.Match3;

/// <summary>A factory with the parameters of the tiles it makes.</summary>
public record struct PropertyConfig(Match3ObstaclePreset? Preset, TileFactory? Factory);
