namespace Lumavale.Match3;

/// <summary>The colour spawner's progress on one board.</summary>
public sealed class RandomColour_Spawner : Spawner;
