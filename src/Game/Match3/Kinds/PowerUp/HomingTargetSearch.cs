namespace Lumavale.Match3;

/// <summary>
/// Finds where a homing flyer helps most. The first of these groups that has a candidate decides: locks; what only power-ups clear; obstacles that never
/// move; obstacles that fall; what holds up falling collectables; curtains; petals and ice; pieces for a soda bottle; whatever the goals want; coloured
/// pieces. Only what is in play counts, and nothing at which enough flyers aim already.
/// </summary>
sealed class HomingTargetSearch(Bomb_Tile bombTile, BoardState board)
{
    readonly List<Tile> tiles = [];
    readonly List<Cell> cells = [];
    readonly List<GoalDestroyInfo> entries = [];
    bool hasSodaBottles;

    /// <summary>
    /// Returns the current target as long as it stands, else a new one. With a damage profile, the new target is where a landing hits most of what the goals
    /// want.
    /// </summary>
    public HomingTarget Find(HomingTarget? currentTarget, DamageProfile? damageProfile)
    {
        // Each flyer in the air asks in every frame, and hardly ever needs the whole search.
        if (currentTarget != null && Stands(currentTarget)) return currentTarget;

        FindCandidates();
        // FindLanding doesn't use the ranking. It is made all the same, for its random draws: each seed must always give the same game.
        var ranked = Rank(fromBelow: Collect());
        var position = damageProfile != null ? FindLanding(damageProfile) : ranked.FirstOrDefault(HasRoom, BoardPosition.None);
        if (position == BoardPosition.None && currentTarget != null) return currentTarget;
        if (position == BoardPosition.None) position = FindAnything();
        board.Positioning.TryGetTileAtPosition(position, out var tile);
        bool isWanted = tile != null && BombDamage.TileIsRequiredForGoal(tile, board);
        return new(position, isWanted ? tile : null);
    }

    bool Stands(HomingTarget target) =>
        target.TargetTile is { } aimed ? board.Tiles.Slots.Contains(aimed) && CanAimAt(aimed) : !IsHeld(target.TargetPos);

    void FindCandidates()
    {
        foreach (var tile in board.TilesInPlay)
        {
            hasSodaBottles |= tile is SodaBottle_Tile;
            if (CanAimAt(tile) && (tile.Size == BoardSize.One || !tiles.Contains(tile))) tiles.Add(tile);
        }
        foreach (var cell in board.CellsInPlay)
            if (cell.Size == BoardSize.One || !cells.Contains(cell)) cells.Add(cell);
    }

    // Lists the candidates. Returns true when the lowest positions are the best.
    bool Collect()
    {
        bool isBlocked = AddLocks() || AddExplosionsOnly() || AddImmovable() || AddObstacles();
        bool isHeldUp = !isBlocked && (AddBelowCollectables() || AddCurtains() || AddPetalsAndIce());
        if (!isBlocked && !isHeldUp && !AddPiecesForSodaBottle()) AddGoals();
        entries.RemoveAll(entry => !board.IsInPlay(entry.Position));
        if (entries.Count == 0) AddTiles(tile => tile.TileArchetype is StandardColour_TileArchetype && IsOpen(tile), tile => tile.Health);
        return isHeldUp;
    }

    bool AddLocks() => AddCells(cell => cell.CellArchetype is Lock_CellArchetype && !IsShielded(cell.BoardPosition));

    bool AddExplosionsOnly()
    {
        return AddTiles(tile => NeedsPowerUp(tile) && IsOpen(tile), tile => tile.SimaltaniousHomingTargets);

        static bool NeedsPowerUp(Tile tile) =>
            (tile.Health > 0 && tile.TileArchetype.HasTag(TileTag.PowerUpDamageOnly))
            || (tile.Health > 1 && tile.TileArchetype is Gemstone_TileArchetype);
    }

    bool AddImmovable()
    {
        bool hasTiles = AddTiles(tile => !tile.CanFall && tile.Health > 0 && IsOpen(tile), tile => tile switch
        {
            DonutShelf_Tile donut => Math.Min(donut.SimaltaniousHomingTargets, DonutShelf_TileArchetype.GetCollectablesRemaining(donut, board)),
            // AddObstacles finds the first three of these, and hits do nothing to a soda bottle.
            _ when tile.TileArchetype is Mailbox_TileArchetype or MixingPot_TileArchetype or PicnicBasket_TileArchetype or SodaBottle_TileArchetype => 0,
            _ => tile.SimaltaniousHomingTargets,
        });
        // Ivy and tape are locks, too.
        bool hasLocks = AddCells(cell => cell.CellArchetype.HasTag(CellTag.Lock) && !HasCurtain(cell.BoardPosition), evenIfListed: true);
        return hasTiles || hasLocks;
    }

    bool AddObstacles()
    {
        return AddTiles(IsCandidate, tile => BombDamage.GetTotalTileSimaltaniousTargets(tile, board));

        bool IsCandidate(Tile tile)
        {
            // An obstacle that nothing destroys still gives something for each hit.
            if (tile.TileArchetype.HasTag(TileTag.UndestructableImmovable)) return true;
            bool isFallingObstacle = tile.CanFall && tile.TileArchetype.HasTag(TileTag.Obstacle);
            return isFallingObstacle && !IsCollectable(tile) && IsOpen(tile);
        }
    }

    bool AddBelowCollectables()
    {
        bool found = false;
        foreach (var collectable in tiles)
        {
            if (!IsCollectable(collectable) || IsShielded(collectable.Position)) continue;
            for (var position = collectable.Position + (0, 1); board.Positioning.TryGetTileAtPosition(position, out var tile); position += (0, 1))
                if (tile.State == TileState.AtRest && !HasCurtain(position)) found |= Add(tile, position, tile.Health);
        }
        return found;
    }

    bool AddCurtains() => AddCells(cell => cell.CellArchetype is Curtain_CellArchetype, evenIfListed: true);

    bool AddPetalsAndIce() => AddCells(cell =>
    {
        bool isOpenIce = cell.CellArchetype.HasTag(CellTag.IceCarpet) && cell.CanBeDamaged(board) && !HasCurtain(cell.BoardPosition);
        if (!isOpenIce && !cell.CellArchetype.HasTag(CellTag.Petal)) return false;
        if (!board.Positioning.TryGetTileAtPosition(cell.BoardPosition, out var tile)) return true;
        return tile is { State: TileState.AtRest, Invincible: false } && !IsCollectable(tile)
            && HasRoom(cell.BoardPosition, tile.SimaltaniousHomingTargets);
    });

    // Looks at the next bottle of each colour that will hit something that a goal wants, and adds pieces for the one with the smallest capacity.
    bool AddPiecesForSodaBottle()
    {
        if (!hasSodaBottles) return false;
        var goalEntries = new List<GoalDestroyInfo>();
        foreach (var goal in board.Goals) goal.GetGoalPositions(board, goalEntries);
        var bottle = tiles.OfType<SodaBottle_Tile>()
            .Where(bottle => goalEntries.Exists(entry => BombDamage.PositionIsInWayOfSodaBottle(board, entry.Position, bottle)))
            .GroupBy(bottle => bottle.Colour, (_, bottles) => bottles.MinBy(bottle => bottle.Priority)!)
            .Where(bottle => tiles.Exists(tile => tile is StandardColour_Tile piece && piece.Colour == bottle.Colour))
            .MinBy(bottle => bottle.Health);
        return bottle != null && AddTiles(
            tile => tile is StandardColour_Tile { Invincible: false } piece && piece.Colour == bottle.Colour && !HasCurtain(tile.Position),
            tile => tile.Health);
    }

    void AddGoals()
    {
        var goalEntries = new List<GoalDestroyInfo>();
        foreach (var goal in board.Random.Shuffled(board.Goals)) goal.GetGoalPositions(board, goalEntries);
        foreach (var entry in goalEntries)
            if (board.Positioning.TryGetTileAtPosition(entry.Position, out var tile) && HasRoom(entry.Position, tile.SimaltaniousHomingTargets))
                entries.Add(entry);
    }

    bool AddTiles(Func<Tile, bool> isCandidate, Func<Tile, int> capacity)
    {
        bool found = false;
        foreach (var tile in tiles)
            if (isCandidate(tile)) found |= Add(tile, tile.Position, capacity(tile));
        return found;
    }

    bool Add(Tile tile, BoardPosition position, int capacity)
    {
        if (IsListed(position) || !HasRoom(position, capacity)) return false;
        tile.TileArchetype.GetGoalDestroyPositions(tile, board, entries);
        return true;
    }

    bool AddCells(Func<Cell, bool> isCandidate, bool evenIfListed = false)
    {
        bool found = false;
        foreach (var cell in cells)
        {
            if (!isCandidate(cell)) continue;
            if (!evenIfListed && IsListed(cell.BoardPosition)) continue;
            if (!HasRoom(cell.BoardPosition, cell.Health)) continue;
            cell.CellArchetype.GetGoalDestroyPositions(cell, board, entries);
            found = true;
        }
        return found;
    }

    // Returns the positions, best first. Among equal scores the higher priority comes first, then chance decides.
    BoardPosition[] Rank(bool fromBelow) =>
    [
        .. entries.GroupBy(entry => entry.Priority).OrderByDescending(group => group.Key)
            .SelectMany(board.Random.Shuffled)
            .OrderByDescending(entry => Score(entry, fromBelow))
            .Select(entry => entry.Position),
    ];

    int Score(GoalDestroyInfo entry, bool fromBelow)
    {
        board.HomingPositionReserved(entry.Position, out int flyers);
        int rowScore = TilePriority.PRIORITY_LOW * TopRowAt(entry.Position);
        var (collectable, distance) = FindCollectableAbove(entry.Position);
        // Among equal places, one at which other flyers aim already is better.
        int score = entry.Priority + flyers;
        if (fromBelow) return score + (collectable != null ? TilePriority.PRIORITY_LOW * collectable.Position.Y + distance : rowScore);
        return score + (collectable != null ? TilePriority.PRIORITY_LOW - distance : 0) - rowScore;
    }

    /// <summary>The highest row of what stands at the position. What nothing destroys counts as if it stood below the board.</summary>
    int TopRowAt(BoardPosition position) =>
        !board.Positioning.TryGetTileAtPosition(position, out var tile) ? position.Y
        : tile.TileArchetype.HasTag(TileTag.UndestructableImmovable) ? board.Tiles.Height
        : tile.Position.Y - tile.Size.Height + 1;

    (Tile? Collectable, int Distance) FindCollectableAbove(BoardPosition position)
    {
        for (int distance = 1; board.Positioning.IsInsideBoard(position); distance++)
        {
            if (board.Tiles[position] is { } tile && IsCollectable(tile)) return (tile, distance);
            position -= (0, 1);
        }
        return (null, 0);
    }

    // Finds the position where a landing hits most of what the goals want. Chance decides between equal ones.
    BoardPosition FindLanding(DamageProfile hits)
    {
        var wantedPositions = new List<BoardPosition>();
        foreach (var goal in board.Random.Shuffled(board.Goals))
        {
            var goalEntries = new List<GoalDestroyInfo>();
            goal.GetGoalPositions(board, goalEntries);
            foreach (var (position, _) in board.Random.Shuffled(goalEntries.Where(entry => board.IsInPlay(entry.Position))))
                // A tile counts for each goal that wants it, cells only once.
                if (CanHitTile(position) || (CanHitCell(position) && !wantedPositions.Contains(position))) wantedPositions.Add(position);
        }

        var best = BoardPosition.None;
        int mostHits = 0;
        foreach (int slot in board.Random.Shuffled(Enumerable.Range(0, board.Tiles.Slots.Length)))
        {
            var position = board.Tiles.PositionOf(slot);
            if (!board.IsInPlay(position) || board.Positioning.GetCellAtPosition(position, mustHoldTiles: true) == null) continue;
            if (board.HomingPositionReserved(position, out _)) continue;
            int hitCount = wantedPositions.Count(wanted => hits(position, wanted));
            if (hitCount <= mostHits) continue;
            best = position;
            mostHits = hitCount;
        }
        return best;

        bool CanHitTile(BoardPosition position) =>
            board.Tiles[position] is { TileArchetype: not Bomb_TileArchetype } && !IsHeld(position) && !HasCurtain(position);

        bool CanHitCell(BoardPosition position) => board.Positioning.TryGetNonBaseLayerCellAtPosition(position, out _) && !HasCurtain(position);
    }

    BoardPosition FindAnything()
    {
        foreach (var tile in board.Random.Shuffled(board.TilesInPlay))
            if (tile != bombTile) return tile.Position;
        foreach (var cell in board.Random.Shuffled(board.CellsInPlay))
            if (cell.BoardPosition != bombTile.Position) return cell.BoardPosition;
        return bombTile.Position;
    }

    bool CanAimAt(Tile tile)
    {
        if (!board.IsInPlay(tile.Position)) return false;
        bool takesMoreHits = tile.Health > 1 || tile.TileArchetype is Mailbox_TileArchetype or MixingPot_TileArchetype or PicnicBasket_TileArchetype;
        return takesMoreHits || (tile.State == TileState.AtRest && !IsHeld(tile.Position));
    }

    bool IsOpen(Tile tile) => !tile.Invincible && !IsShielded(tile.Position);

    // True under a curtain, and where a soda bottle will fire anyway.
    bool IsShielded(BoardPosition position) =>
        HasCurtain(position) || (hasSodaBottles && BombDamage.PositionIsInWayOfSodaBottle(board, position));

    bool HasCurtain(BoardPosition position) => BombDamage.PositionHasCurtain(board, position);

    bool IsHeld(BoardPosition position)
    {
        foreach (var cell in board.Cells.At(position))
            if (cell != null && cell.TemporarilyPreventFallingCount != 0) return true;
        return false;
    }

    bool IsListed(BoardPosition position) => entries.Exists(entry => entry.Position == position);

    bool HasRoom(BoardPosition position)
    {
        if (!board.HomingPositionReserved(position, out int flyers)) return true;
        if (board.Positioning.TryGetTileAtPosition(position, out var tile) && flyers < BombDamage.GetTotalTileSimaltaniousTargets(tile, board)) return true;
        return board.Positioning.TryGetTopLayerCellAtPosition(position, out var cell) && flyers < cell.Health;
    }

    bool HasRoom(BoardPosition position, int capacity) =>
        capacity > 0 && (!board.HomingPositionReserved(position, out int flyers) || flyers < capacity);

    static bool IsCollectable(Tile tile) => tile.TileArchetype.HasTag(TileTag.GravityCollectable);
}
