namespace Lumavale.Match3;

/// <summary>
/// One board: the grids of tiles, cells and walls, and the rules that move them on by one <see cref="Tick"/> at a time. The same setup,
/// seed and moves give the same board after every tick. A board belongs to one thread at a time; copies run the same rules unseen.
/// </summary>
public sealed partial class BoardState
{
    readonly HashSet<string> boardFlags = [];
    readonly Dictionary<string, int> boardCounters = [];
    readonly Dictionary<string, IStateCustomData> boardFlexibleCustomData = [];
    int activeSectionIndex;

    public BoardState(BoardSetup setup)
    {
        Cells = setup.Cells;
        Tiles = setup.Tiles;
        if (Cells.Width != Tiles.Width || Cells.Height != Tiles.Height)
            throw new InvalidOperationException("Width and height of tile / cell arrays must match");
        HorizontalWalls = setup.HorizontalWalls ?? new(Tiles.Width, Tiles.Height);
        VerticalWalls = setup.VerticalWalls ?? new(Tiles.Width, Tiles.Height);
        HasHorizontalWalls = HorizontalWalls.Slots.Contains(true);
        HasVerticalWalls = VerticalWalls.Slots.Contains(true);

        Seed = setup.Seed != 0 ? setup.Seed : (uint)Chance.Range(1, int.MaxValue);
        Random = setup.Random ?? RandomStream.FromSeed(Seed);
        SpawnerRandom = setup.SpawnerRandom ?? RandomStream.FromSeed(unchecked(Seed + 1));

        LevelProperties = setup.Properties;
        UniqueArchetypesOnBoard = setup.UniqueArchetypes;
        Goals = setup.Goals;
        Spawners = [.. setup.Spawners.OrderByDescending(spawner => spawner.Priority).Select(spawner => spawner.Clone())];
        foreach (var spawner in Spawners) spawner.Initialize();

        Animation = new(this, setup.View);
        Positioning = new(this);
        Moves = new(this, setup.PreventShufflePositions);
        Matches = new(this);
        Spawning = new(this);
        LevelSections = setup.Sections.Length > 0 ? setup.Sections : [CreateDefaultSection()];
    }

    public Grid<Tile?> Tiles { get; }

    public CellGrid Cells { get; }

    /// <summary>A wall between a position and the one below it.</summary>
    public Grid<bool> HorizontalWalls { get; }

    /// <summary>A wall between a position and the one to its right.</summary>
    public Grid<bool> VerticalWalls { get; }

    public bool HasHorizontalWalls { get; }

    public bool HasVerticalWalls { get; }

    public OccupiedSlots<Tile> AllTiles => new(Tiles.Slots);

    public OccupiedSlots<Cell> AllCells => new(Cells.Slots);

    /// <summary>Says what stands where, and lets tiles fall.</summary>
    public BoardStatePositioning Positioning { get; }

    public BoardStateMoves Moves { get; }

    public BoardStateMatches Matches { get; }

    public BoardStateSpawning Spawning { get; }

    public BoardStateAnimation Animation { get; }

    public BoardStateCustomData CustomData { get; private set; } = new();

    /// <summary>The board's own spawners, highest priority first.</summary>
    public Spawner[] Spawners { get; }

    public Goal[] Goals { get; }

    public LevelProperties LevelProperties { get; }

    public IReadOnlyList<BaseArchetype> UniqueArchetypesOnBoard { get; }

    /// <summary>The sections in the order of play; one around the whole board if the level has none.</summary>
    public LevelSection[] LevelSections { get; }

    /// <summary>The section in play. Matches, swaps, shuffles and damage happen only here.</summary>
    public LevelSection ActiveSection => LevelSections[activeSectionIndex];

    public uint Seed { get; }

    /// <summary>The random numbers for all choices of the rules. Spawners have a stream of their own.</summary>
    public RandomStream Random { get; }

    public RandomStream SpawnerRandom { get; }

    public uint TickCount { get; private set; }

    public bool FirstTick => TickCount == 0;

    /// <summary>
    /// True on the board that the player sees. Rules ask this before they wait, ask for an animation or tell the rest of the game. On every other board a
    /// sequence is over within the call that started it.
    /// </summary>
    public bool Animates => Animation.BoardView.AnimationsEnabled;

    /// <summary>The targets of the homing flyers that are in the air. The board does not rest while there are any.</summary>
    public HashSet<HomingTarget> MarkedHomingPositions { get; } = [];

    /// <summary>The largest part of a level that is in play at once.</summary>
    public static BoardSize SectionSize => CoreMatch3Settings.MaxViewSize;

    public bool IsLastSection => activeSectionIndex == LevelSections.Length - 1;

    /// <summary>Moves that kinds found helpful for the player; the move search weighs them.</summary>
    public int BeneficialMoves { get; private set; }

    /// <summary>Coins that the level's pieces have spilled. A win pays them, and the coins that are left in the boxes.</summary>
    public int ExtraCash { get; set; }

    /// <summary>True once the bonus at the end of a won level has begun.</summary>
    public bool EORActive { get; private set; }

    /// <summary>Raised when a tile was taken off the board. A copy of the board starts without the listeners of its events.</summary>
    public event Action<Tile>? TileDestroyed;

    /// <summary>Passes the tile that was hit, and the one that hit it; null when no tile did.</summary>
    public event Action<Tile, Tile?>? TileDamaged;

    public event Action<BoardPosition>? PositionDamaged;

    public event Action<Cell>? CellDestroyed;

    public event Action<Cell>? CellDamaged;

    /// <summary>Passes the power-up, whether the player set it off directly, and whether it is part of a combination.</summary>
    public event Action<Tile, bool, bool>? BombExploded;

    public event Action<Tile>? TileTapped;

    /// <summary>Passes the name of the combination.</summary>
    public event Action<string>? ComboBombExploded;

    /// <summary>Passes the name of the power-up's factory, and the tile.</summary>
    public event Action<string, Tile>? MatchPowerupCreated;

    /// <summary>Passes the number of moves that a kind gives; negative when it takes moves.</summary>
    public event Action<int>? OnTurnCountAltered;

    /// <summary>Raised with the tiles that one match or blast has hit together, for the board that the player sees.</summary>
    public static event Action<IReadOnlyList<Tile>>? OnGemGroupDamaged;

    /// <summary>Sends a message to the rest of the game, if this is the board that the player sees.</summary>
    public void Fire<T>(object sender, T message) where T : struct
    {
        if (Animates) EventManager.Fire(sender, message);
    }

    /// <inheritdoc cref="Fire{T}"/>
    public void Fire(string message, object sender)
    {
        if (Animates) EventManager.Fire(message, sender);
    }

    public void OnTileDamaged(Tile tile, Tile? damageSource) => TileDamaged?.Invoke(tile, damageSource);

    public void OnCellDamaged(Cell cell) => CellDamaged?.Invoke(cell);

    public void OnBombExploded(Tile tile, bool directAction, bool isCombo) => BombExploded?.Invoke(tile, directAction, isCombo);

    public void OnComboBombExploded(string comboId) => ComboBombExploded?.Invoke(comboId);

    public void OnPowerupCreated(string factoryName, Tile tile) => MatchPowerupCreated?.Invoke(factoryName, tile);

    public void OnTileTapped(Tile tile) => TileTapped?.Invoke(tile);

    public void AddTurns(int count) => OnTurnCountAltered?.Invoke(count);

    public void InvokeOnGroupTileDamaged(IReadOnlyList<Tile> tiles)
    {
        if (Animates) OnGemGroupDamaged?.Invoke(tiles);
    }

    /// <summary>True when some goal still needs a piece like this one.</summary>
    public bool TileRequiredForGoal(Tile tile)
    {
        foreach (var goal in Goals)
            if (goal.TileRequired(tile, ignoreCompleted: false)) return true;
        return false;
    }

    /// <summary>Offers a piece to every goal that counts now, whatever the piece's kind says about collecting.</summary>
    public void CollectGoalTile(Tile tile)
    {
        foreach (var goal in Goals)
            if (goal.Enabled) goal.CollectTile(tile);
    }

    public void CollectGoalCell(Cell cell)
    {
        foreach (var goal in Goals)
            if (goal.Enabled) goal.CollectCell(cell);
    }

    public void SetFlag(string flag) => boardFlags.Add(flag);

    public void UnSetFlag(string flag) => boardFlags.Remove(flag);

    public bool CheckFlag(string flag) => boardFlags.Contains(flag);

    public int GetCounter(string name) => boardCounters.GetValueOrDefault(name);

    public void AddCounter(string name, int change) => boardCounters[name] = GetCounter(name) + change;

    public bool HasFlexibleCustomData(string key) => boardFlexibleCustomData.ContainsKey(key);

    public IStateCustomData? GetFlexibleCustomData(string key) => boardFlexibleCustomData.GetValueOrDefault(key);

    public void SetFlexibleCustomData(string key, IStateCustomData data)
    {
        if (HasFlexibleCustomData(key)) EngineLog.Error("Flexible custom data key already set! " + key);
        boardFlexibleCustomData[key] = data;
    }

    public void RemoveFlexibleCustomData(string key)
    {
        if (!boardFlexibleCustomData.Remove(key)) throw new InvalidOperationException("Flexible custom data key is missing! " + key);
    }

    public void AddBeneficialMoves(int count) => BeneficialMoves += count;

    public void ToggleEORSequence() => EORActive = true;

    public Tile? GetTileFromTileId(uint tileId)
    {
        foreach (var tile in AllTiles)
            if (tile.TileId == tileId) return tile;
        return null;
    }

    /// <param name="count">The number of flyers that aim there.</param>
    public bool HomingPositionReserved(BoardPosition position, out int count)
    {
        foreach (var target in MarkedHomingPositions)
        {
            if (target.TargetPos != position) continue;
            count = target.TotalSimaltaniousTargets;
            return true;
        }
        count = 0;
        return false;
    }

    public void SetNextSectionActive()
    {
        if (IsLastSection) return;
        // Pieces that are still being cleared go now, so that they count for no goal of the next section.
        foreach (var tile in TilesInPlay)
            if (tile.State is TileState.Matched or TileState.Destroyed) Clear(tile);
        foreach (var cell in CellsInPlay)
            if (cell.State == CellState.Destroyed) Clear(cell);
        activeSectionIndex++;
        ForceBoardTickBeforeRest(); // the pieces that come into play act before the player does
    }

    /// <summary>Puts a tile into every slot that it covers; what lies off the board is left out.</summary>
    public void PlaceTile(Tile tile)
    {
        foreach (var position in tile.Covered)
            if (Tiles.Contains(position)) Tiles[position] = tile;
    }

    /// <summary>
    /// Puts another piece where one stands, or into a free place. A rule that first waits until something has flown there holds the old piece meanwhile
    /// (<see cref="TileHold.Claimed"/>), and keeps the board from resting (<see cref="AddToBoardFluxCounter"/>).
    /// </summary>
    public Tile Replace(BoardPosition position, TileFactory factory)
    {
        var old = Tiles[position];
        var tile = factory.CreateTile(position, this);
        old?.Remove();
        old?.Claim(null); // gives up the cell that was kept free for it
        tile.PreventFallSpawn = true;
        PlaceTile(tile);
        ForceBoardTickBeforeRest();
        return tile;
    }

    /// <summary>Puts a cell into every slot that it covers; what lies off the board is left out.</summary>
    public void PlaceCell(Cell cell)
    {
        foreach (var position in cell.Covered)
            if (Tiles.Contains(position)) Cells[new CellPosition(position, cell.Position.Layer)] = cell;
        Positioning.ClearCellCache();
    }

    /// <summary>Brings a cell to the board during play.</summary>
    public void Lay(Cell cell)
    {
        cell.LaidInPlay = true;
        PlaceCell(cell);
        cell.CellArchetype.OnSpawned(cell, Tiles[cell.BoardPosition], this);
    }

    /// <summary>
    /// Lets a sequence of a rule go on by itself. An error in it is logged and the board plays on, so the sequence must release what it holds in a
    /// <c>finally</c>.
    /// </summary>
    public void Start(Task sequence)
    {
        if (!sequence.IsCompletedSuccessfully) _ = Watch();

        async Task Watch()
        {
            try
            {
                await sequence;
            }
            catch (OperationCanceledException)
            {
                // The level has ended.
            }
            catch (Exception error)
            {
                EngineLog.Exception(error, $"A sequence on the board of {LevelProperties.LevelName}");
            }
        }
    }

    // The first row and column of a section are its border and not in play. So the default section begins one position before the board, if the view is at
    // least two positions larger. Otherwise the board's own first row and column are the border.
    LevelSection CreateDefaultSection()
    {
        var min = new BoardPosition(int.MaxValue, int.MaxValue);
        var max = new BoardPosition(int.MinValue, int.MinValue);
        foreach (var cell in AllCells)
        {
            if (!cell.CellArchetype.AllowTiles) continue;
            min = new(Math.Min(min.X, cell.Position.X), Math.Min(min.Y, cell.Position.Y));
            max = new(Math.Max(max.X, cell.Position.X), Math.Max(max.Y, cell.Position.Y));
        }
        var size = SectionSize;
        int x = max.X - min.X + 2 < size.Width ? -1 : 0;
        int y = max.Y - min.Y + 2 < size.Height ? -1 : 0;
        return new((x, y));
    }
}
