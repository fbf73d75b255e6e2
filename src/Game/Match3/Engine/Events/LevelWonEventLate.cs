namespace Lumavale.Match3;

/// <summary>Fired after every listener of <see cref="LevelWonEvent"/> has run.</summary>
public readonly record struct LevelWonEventLate;
