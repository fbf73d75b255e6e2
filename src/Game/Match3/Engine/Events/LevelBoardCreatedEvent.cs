namespace Lumavale.Match3;

/// <summary>Fired after every listener of <see cref="Match3BoardCreated"/> has run.</summary>
public readonly record struct LevelBoardCreatedEvent;
