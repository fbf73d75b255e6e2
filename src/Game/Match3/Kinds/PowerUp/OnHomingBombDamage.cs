namespace Lumavale.Match3;

/// <summary>Does the damage of a flyer where it lands. The flyer may carry a cell that spreads.</summary>
public delegate void OnHomingBombDamage(BoardState board, BoardPosition position, Cell? spreadableCell);
