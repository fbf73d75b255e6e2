namespace Lumavale.Match3;

/// <summary>What made a tile.</summary>
public enum CreationSource { Unknown = 0, Spawner = 1, Match = 2 }
