namespace Lumavale.Match3;

/// <summary>What a spawner may make, for the check of a level's goals.</summary>
public readonly record struct PossibleFactoryContainer(BaseFactory? Factory, Match3ObstaclePreset? Preset, int Count, ContributionType Type);
