namespace Lumavale.Match3;

/// <summary>What a flyer does where it lands. It may carry a cell that spreads.</summary>
public delegate void OnHomingBombDamage(BoardState board, BoardPosition position, Cell? spreadableCell);
