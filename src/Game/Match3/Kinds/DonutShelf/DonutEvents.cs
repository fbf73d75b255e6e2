namespace Lumavale.Match3.View;

/// <summary>The donuts at these places rock.</summary>
public readonly record struct DonutJiggledEvent(IReadOnlyList<BoardPosition> TilePositions);

public readonly record struct DonutCollectedEvent;

/// <summary>Once for each cell of a shelf that goes.</summary>
public readonly record struct DonutStandDestroyedEvent;
