using System.Text;

namespace Lumavale.Match3;

// Copies of the board, on which moves are tried unseen, and the board's layout as text and hash.
public sealed partial class BoardState
{
    /// <summary>
    /// An independent board in the same state, with a hidden view. It draws the same random numbers next. Only kinds and level properties are shared.
    /// </summary>
    public BoardState Clone()
    {
        var goals = Array.ConvertAll(Goals, goal => goal.Clone());
        var copiedGoals = new Dictionary<Goal, Goal>(goals.Length);
        for (int i = 0; i < goals.Length; i++) copiedGoals[Goals[i]] = goals[i];

        var copy = new BoardState(new()
        {
            Cells = CopyCells(),
            Tiles = CopyTiles(),
            HorizontalWalls = HorizontalWalls.Clone(),
            VerticalWalls = VerticalWalls.Clone(),
            Sections = Array.ConvertAll(LevelSections, section => section.Clone(section.Position, copiedGoals)),
            PreventShufflePositions = Moves.PreventShufflePositions,
            Spawners = Spawners,
            Goals = goals,
            Properties = LevelProperties,
            UniqueArchetypes = UniqueArchetypesOnBoard,
            Seed = Seed,
            Random = Random.Clone(),
            SpawnerRandom = SpawnerRandom.Clone(),
        });
        copy.CopyProgress(this);
        copy.currentWalk++; // so each larger piece is told only once
        foreach (var tile in copy.AllTiles)
            if (copy.MeetsFirst(tile)) tile.OnBoardCopied(copy);
        foreach (var cell in copy.AllCells)
            if (copy.MeetsFirst(cell)) cell.OnBoardCopied(copy);
        return copy;
    }

    /// <summary>
    /// The layout in one line, row by row: the codes of the pieces that are anchored at each position, lowest first. A number n stands for n + 1 empty
    /// positions; those at the end of a row are left out.
    /// </summary>
    public string GetLayoutString(bool includeTileIds)
    {
        var text = new StringBuilder();
        int empty = 0;
        for (int y = 0; y < Tiles.Height; y++)
        {
            for (int x = 0; x < Tiles.Width; x++)
            {
                if (!Positioning.CellExistsAtPosition((x, y)))
                {
                    empty++;
                    continue;
                }
                if (empty > 0) text.Append(empty - 1).Append(',');
                empty = 0;
                AppendPosition(text, (x, y), includeTileIds);
                if (x < Tiles.Width - 1) text.Append(',');
            }
            text.Append('/');
            empty = 0;
        }
        return text.ToString();
    }

    /// <summary>The same number for boards whose cells and tiles look the same.</summary>
    public int LayoutHashCode()
    {
        unchecked
        {
            int hash = 17;
            foreach (var cell in AllCells) hash = hash * 31 + cell.LayoutHash;
            foreach (var tile in AllTiles) hash = hash * 31 + tile.LayoutHash;
            return hash;
        }
    }

    // A piece in several slots is copied once, for the first of them.
    Grid<Tile?> CopyTiles()
    {
        var copies = new Grid<Tile?>(Tiles.Width, Tiles.Height);
        Dictionary<Tile, Tile>? largeCopies = null;
        for (int slot = 0; slot < Tiles.Slots.Length; slot++)
        {
            if (Tiles.Slots[slot] is not { } tile) continue;
            if (tile.Size == BoardSize.One)
            {
                copies.Slots[slot] = tile.Clone(this);
                continue;
            }
            largeCopies ??= [];
            if (!largeCopies.TryGetValue(tile, out var copy))
            {
                copy = tile.Clone(this);
                largeCopies[tile] = copy;
            }
            copies.Slots[slot] = copy;
        }
        return copies;
    }

    CellGrid CopyCells()
    {
        var copies = new CellGrid(Cells.Width, Cells.Height, Cells.Layers);
        Dictionary<Cell, Cell>? largeCopies = null;
        for (int slot = 0; slot < Cells.Slots.Length; slot++)
        {
            if (Cells.Slots[slot] is not { } cell) continue;
            if (cell.Size == BoardSize.One)
            {
                copies.Slots[slot] = cell.Clone();
                continue;
            }
            largeCopies ??= [];
            if (!largeCopies.TryGetValue(cell, out var copy))
            {
                copy = cell.Clone();
                largeCopies[cell] = copy;
            }
            copies.Slots[slot] = copy;
        }
        return copies;
    }

    void CopyProgress(BoardState source)
    {
        TickCount = source.TickCount;
        lastFluxTick = source.lastFluxTick;
        mustTick = source.mustTick;
        activeSectionIndex = source.activeSectionIndex;
        Moves.MoveMadeSinceLastRest = source.Moves.MoveMadeSinceLastRest;
        Moves.ShufflesSinceMove = source.Moves.ShufflesSinceMove;
        Spawning.SpawningEnabled = source.Spawning.SpawningEnabled;
        if (source.Positioning.UsesNonStandardGravity) Positioning.SetNonStandardGravity();
        CustomData = source.CustomData.Clone();
        boardFlags.UnionWith(source.boardFlags);
        foreach (var (name, count) in source.boardCounters) boardCounters[name] = count;
        foreach (var (key, data) in source.boardFlexibleCustomData) boardFlexibleCustomData[key] = data.Clone();
        foreach (var target in source.MarkedHomingPositions) MarkedHomingPositions.Add(target.Clone(this));
    }

    void AppendPosition(StringBuilder text, BoardPosition position, bool includeTileIds)
    {
        foreach (var cell in Cells.At(position))
            if (cell != null && cell.BoardPosition == position) text.Append(cell.CellArchetype.GetItemCode(cell)).Append(' ');
        if (Tiles[position] is { } tile && tile.Position == position)
        {
            text.Append(tile.TileArchetype.GetItemCode(tile));
            if (includeTileIds) text.Append('+').Append(tile.TileId);
            text.Append(' ');
        }
        // Takes off the last blank. Where only parts of larger pieces lie, there is none: the separator before goes instead, and such a position is left out.
        if (text.Length > 0) text.Length--;
    }
}
