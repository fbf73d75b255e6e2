namespace Lumavale.Match3;

/// <summary>
/// One movable piece on one board. It holds only state; its rules are in its kind, <see cref="TileArchetype"/>, which all boards share. A tile larger than one
/// position is in every slot that it covers (<see cref="Covered"/>).
/// </summary>
public partial class Tile
{
    static uint lastTileId;
    int animationCount;

    public Tile(BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, LevelTile entry = default)
    {
        TileArchetype = kind;
        Position = position;
        Health = health;
        MaxHealth = health;
        Size = size;
        CreationSource = entry.CreationSource;
        TileParameters = FactoryParameterSetup.Resolve(entry.Tile, entry.Parameters);
        TileId = GenerateTileId();
    }

    public BaseTileArchetype TileArchetype { get; }

    /// <summary>Unique in this run of the program, but shared by a tile and its copies on other boards.</summary>
    public uint TileId { get; }

    /// <summary>The anchor: the lower left corner of a larger tile, or its upper right one with <see cref="InverseSpawnDirection"/>.</summary>
    public BoardPosition Position { get; set; }

    public BoardSize Size { get; set; }

    public bool InverseSpawnDirection { get; set; }

    public TileState State { get; set; }

    public int Health { get; set; }

    public int MaxHealth { get; set; }

    /// <summary>True when the tile has taken another's place: it appears there and doesn't fall in over the edge. Only the view reads this.</summary>
    public bool PreventFallSpawn { get; set; }

    /// <summary>True once the tile was taken off the board.</summary>
    public bool Removed { get; private set; }

    /// <summary>The board's tick in which the tile was destroyed; a later tick clears it.</summary>
    public uint DestroyedTick { get; private set; }

    public CreationSource CreationSource { get; }

    /// <summary>One text for each parameter that the tile's factory declares.</summary>
    public string[] TileParameters { get; private set; }

    /// <summary>The name of the running animation, or <see cref="BoardAnimations.None"/>. The board does not rest while one runs.</summary>
    public string CoreAnimationType { get; private set; } = BoardAnimations.None;

    public bool Animating { get; private set; }

    /// <summary>True when the next fall update must look at this tile.</summary>
    public bool FallDirty { get; set; } = true;

    /// <summary>The cell at the end of the tile's way through fall-through cells, which is kept free for it. Null when the tile is on no such way.</summary>
    public Cell? ExtendedFallCell { get; private set; }

    /// <summary>Number of the fall step in which the tile last moved.</summary>
    internal uint MovedInStep { get; set; }

    /// <summary>Number of the fall step in which the tile's way was last found blocked.</summary>
    internal uint BlockedInStep { get; set; }

    /// <summary>
    /// Number of cells through which the tile has fallen since the last move. Where gravity turns, a tile can fall in circles: after more steps than the
    /// board has positions, the tile stays where it is until the next move.
    /// </summary>
    internal int StepsFallen { get; set; }

    /// <summary>Number of the last walk over the board's pieces that has met this tile: each walk treats a larger tile once.</summary>
    internal uint LastWalk { get; set; }

    public bool CanSwap => !Frozen && !PreventSwap;

    /// <summary>Homing flyers prefer tiles that need fewer hits.</summary>
    public int HealthHomingPriorty => TilePriority.PRIORITY_HIGH - SimaltaniousHomingTargets;

    public CoveredPositions Covered => new(Position, Size, InverseSpawnDirection);

    /// <summary>Number of homing flyers that may aim at this tile at once; 0 when a hit would bring no goal closer.</summary>
    public virtual int SimaltaniousHomingTargets => Health;

    public virtual bool CanFall => TileArchetype.CanFall && !Frozen;

    public virtual bool IsDamageDisabled(BoardState board) => false;

    /// <summary>For the move search: whether the tile is a bonus, the name under which it is counted, and its weight.</summary>
    public virtual (bool IsBonus, string? Name, float Weight) GetAIMoveHeuristic() => default;

    /// <summary>The same number for tiles that look the same. A derived class adds what else changes its look.</summary>
    public virtual int LayoutHash => Match3.LayoutHash.Combine(
        [
            Match3.LayoutHash.Of(Position), (int)State, Health, Match3.LayoutHash.Of(Removed), Match3.LayoutHash.Of(Invincible),
            Match3.LayoutHash.Of(Frozen),
        ],
        TileParameters);

    public static uint GenerateTileId() => Interlocked.Increment(ref lastTileId);

    public T GetParameter<T>(int index) =>
        index < TileParameters.Length
            ? TileArchetype.GetParameter<T>(index, TileParameters[index])
            : throw new InvalidOperationException("Parameter index out of bounds!");

    public bool IsAdjacent(BoardPosition position) => Position.IsNextTo(position);

    /// <summary>
    /// Takes health, and destroys the tile when none is left. Does nothing while the tile can't be hurt. A destroyed tile still takes hits until it is
    /// cleared.
    /// </summary>
    public void Damage(int amount, BoardState? board, BoardPosition? damageSourcePosition = null, Tile? damageSource = null)
    {
        if (board == null || !CanBeDamaged(board)) return;
        Health -= amount;
        TileArchetype.OnDamaged(this, amount, board);
        board.OnTileDamaged(this, damageSource);

        if (Health < 1)
        {
            if (board.Animates) SendCleared(TileArchetype.OnDestroyedEvent, TileArchetype.CollectGoalWhenRemoved);
            DestroyTile(board, damageSourcePosition, damageSource);
        }
        else if (board.Animates)
        {
            SendCleared(TileArchetype.OnDamagedEvent, TileArchetype.CollectGoalWhenDamaged);
        }
    }

    /// <summary>Tells the kind that the neighbour <paramref name="adjacentTile"/> was hit; by default that hurts this tile too.</summary>
    public void DamageAdjacent(int amount, BoardState? board, Tile damageSource, Tile adjacentTile)
    {
        if (board != null && CanBeDamaged(board)) TileArchetype.OnDamagedAdjacent(this, amount, board, damageSource, adjacentTile);
    }

    /// <summary>Destroys the tile; a second call does nothing. The tile stays in its slot until a later tick clears it.</summary>
    public void DestroyTile(BoardState board, BoardPosition? damageSourcePosition = null, Tile? damageSource = null)
    {
        if (State == TileState.Destroyed) return;
        State = TileState.Destroyed;
        DestroyedTick = board.TickCount;
        TileArchetype.OnDestroyed(this, board);
        RunAnimation(new(BoardAnimations.TileDestroyed, this, damageSource, damageSourcePosition ?? default), null, board);
    }

    /// <summary>
    /// Called after the tile has moved out of <paramref name="previousPosition"/> into its new slot. For a tile that has just come in, both are the same.
    /// </summary>
    public void Fall(BoardPosition previousPosition, BoardState board)
    {
        if (!CanFall || State == TileState.Destroyed) return;
        TileArchetype.OnFall(this, previousPosition, board);
        State = TileState.Falling;
        if (!board.Animates) return;
        // CellFilled also means that a tile falls on from the cell.
        foreach (var cell in board.Cells.At(previousPosition)) cell?.RunAnimation(new(BoardAnimations.CellFilled, cell), null, board);
        board.Animation.BoardView.SetupTileView(this, previousPosition);
        RunAnimation(new(BoardAnimations.TileFall, this, TargetPos: previousPosition), null, board);
    }

    /// <summary>Starts an animation without waiting for it.</summary>
    public void RunAnimation(TileAnimationEvent request, Action<Tile, BoardState>? onComplete, BoardState board) =>
        board.Start(RunAnimationAsync(request, onComplete, board));

    /// <summary>Runs an animation to its end and then calls <paramref name="onComplete"/>: at once on a board that does not animate.</summary>
    public Task RunAnimationAsync(TileAnimationEvent request, Action<Tile, BoardState>? onComplete, BoardState board)
    {
        if (board.Animates) return Animate();
        onComplete?.Invoke(this, board);
        return Task.CompletedTask;

        async Task Animate()
        {
            animationCount++;
            int animation = animationCount;
            CoreAnimationType = request.AnimType;
            Animating = true;
            try
            {
                await board.Animation.BoardView.RunAnimation(request, returnTask: true);
            }
            finally
            {
                // A newer animation may have begun meanwhile, as when a falling tile is hit; then the tile is still animating.
                if (animation == animationCount) StopTrackingAnimation();
            }
            onComplete?.Invoke(this, board);
        }
    }

    /// <summary>Keeps a cell free for this tile alone, and gives up the cell that was kept before. With null, only gives up.</summary>
    internal void Claim(Cell? cell)
    {
        if (ExtendedFallCell != null) ExtendedFallCell.ExtendedFallTile = null;
        ExtendedFallCell = cell;
        if (cell != null) cell.ExtendedFallTile = this;
    }

    public void StopTrackingAnimation()
    {
        CoreAnimationType = BoardAnimations.None;
        Animating = false;
    }

    public void Remove()
    {
        Removed = true;
        if (State != TileState.Matched) State = TileState.Destroyed;
    }

    /// <summary>Sets the health to 1, whatever it was at first.</summary>
    public void ResetHealth() => Health = 1;

    public void ResetState() => State = TileState.AtRest;

    /// <summary>
    /// A copy of the tile, with the same id, for a copy of <paramref name="board"/>. A derived class copies its own collections here, and replaces references
    /// to other pieces in <see cref="OnBoardCopied"/>.
    /// </summary>
    public virtual Tile Clone(BoardState board)
    {
        var copy = (Tile)MemberwiseClone();
        if (TileParameters.Length > 0) copy.TileParameters = [.. TileParameters];
        copy.StopTrackingAnimation();
        // The copied board numbers its steps and walks anew.
        copy.MovedInStep = 0;
        copy.BlockedInStep = 0;
        copy.LastWalk = 0;
        return copy;
    }

    /// <summary>Runs on a copied tile once the copied board has all its pieces. A derived class replaces its references by that board's pieces here.</summary>
    public virtual void OnBoardCopied(BoardState copy)
    {
        if (ExtendedFallCell == null) return;
        ExtendedFallCell = copy.Cells[ExtendedFallCell.Position];
        if (ExtendedFallCell != null) ExtendedFallCell.ExtendedFallTile = this;
    }

    // A tile and its copies on other boards share this number, but are not equal.
    public override int GetHashCode() => (int)TileId;

    public override string ToString() => $"{GetType().Name} ({Position.X}, {Position.Y})";

    bool CanBeDamaged(BoardState board)
    {
        if (!TileArchetype.TakesDamage || Removed || Invincible) return false;
        if (State is TileState.Matched or TileState.Exploding) return false;
        return board.IsInPlay(Position) && !IsDamageDisabled(board);
    }

    void SendCleared(string eventName, bool countsForGoals)
    {
        if (eventName.Length > 0) EventManager.Fire(eventName, this);
        if (countsForGoals) EventManager.Fire(this, new Match3ItemClearedEvent(TileArchetype.Name));
    }
}
