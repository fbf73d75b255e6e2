namespace Lumavale.Match3;

/// <summary>A level's board and its view are there.</summary>
public readonly record struct Match3BoardCreated;
