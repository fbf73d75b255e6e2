namespace Lumavale.Match3;

public enum JuicePosition { TopLeft = 0, TopRight = 1, BottomLeft = 2, BottomRight = 3 }

public readonly record struct JuicePositionColour(JuicePosition JuicePosition, TileColour TileColour);

/// <summary>A box with a coloured juice in each quarter.</summary>
public class JuiceBox_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, IEnumerable<JuicePositionColour> juices, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    public List<JuicePositionColour> CurrentJuices { get; private set; } = [.. juices];

    public int CollectablesRemaining => CurrentJuices.Count;

    public override int SimaltaniousHomingTargets => CollectablesRemaining;

    /// <summary>Takes the first juice of the colour, with <see cref="TileColour.Wildcard"/> the first of all; false when there is none.</summary>
    public bool AttemptRemoveJuice(TileColour colour, out JuicePositionColour juice)
    {
        int index = CurrentJuices.FindIndex(candidate => colour == TileColour.Wildcard || candidate.TileColour == colour);
        juice = default;
        if (index < 0) return false;
        juice = CurrentJuices[index];
        CurrentJuices.RemoveAt(index);
        return true;
    }

    public override Tile Clone(BoardState board)
    {
        var copy = (JuiceBox_Tile)base.Clone(board);
        copy.CurrentJuices = [.. CurrentJuices];
        return copy;
    }
}
