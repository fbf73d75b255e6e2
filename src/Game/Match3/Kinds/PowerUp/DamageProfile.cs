namespace Lumavale.Match3;

/// <summary>True when an effect at the first position would hit the second.</summary>
public delegate bool DamageProfile(BoardPosition bombPosition, BoardPosition position);
