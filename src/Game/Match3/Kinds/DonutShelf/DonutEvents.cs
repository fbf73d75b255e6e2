namespace Lumavale.Match3.View;

/// <summary>The donuts at these places rock.</summary>
public readonly record struct DonutJiggledEvent(IReadOnlyList<BoardPosition> TilePositions);

public readonly record struct DonutCollectedEvent;

/// <summary>A shelf is destroyed. The message comes once for each of its cells.</summary>
public readonly record struct DonutStandDestroyedEvent;
