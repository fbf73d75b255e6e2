namespace Lumavale.Match3;

/// <summary>A coloured piece that explodes when its count of moves has run down.</summary>
public class TurnBomb_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, TileColour colour, int remainingTurns, int turnsRemoved, LevelTile entry = default)
    : StandardColour_Tile(kind, position, health, colour, entry)
{
    public int RemainingTurns { get; set; } = remainingTurns;

    /// <summary>The moves that the player loses by the explosion.</summary>
    public int TurnsRemoved { get; } = turnsRemoved;

    /// <summary>Its time is up. No other piece leaves the board without counting for the goals.</summary>
    public bool HasRung { get; set; }

    public override bool GoalCollectable => !HasRung && base.GoalCollectable;

    /// <summary>A bomb that is on its way off the board counts no more.</summary>
    public void RemoveTurns(int number)
    {
        if (!Removed && State is not (TileState.Matched or TileState.Destroyed)) RemainingTurns -= number;
    }
}
