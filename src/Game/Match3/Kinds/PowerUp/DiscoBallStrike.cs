/*
 * Plays out one disco ball's blast as a timed sequence. Run fills a queue with claimed pieces,
 * HitTargets empties it one piece at a time, and Explode then strikes the ball's own place. Both
 * go through Hit, which damages a position and what lies beside it, and the two sets carry over
 * between those hits to limit repeated damage. A claim stays in the queue until just before its
 * hit, so Run can undo the rest if a step throws.
 */
using Lumavale.LevelFlow;

namespace Lumavale.Match3;

/// <summary>
/// A disco ball claims all pieces of one colour, so that nothing else moves or hits them, and hits them one after another in random order;
/// then it explodes. An obstacle beside several of them is hurt once, but ivy, fog and tape by each hit.
/// </summary>
sealed class DiscoBallStrike(Bomb_Tile discoBall, Tile? other, BoardState board)
{
    readonly HashSet<uint> hitOnceTileIds = [];
    readonly HashSet<Tile> hitNeighbours = [];
    readonly Queue<Target> targets = [];
    /// <summary>
    /// Chosen on construction, not in Run: the colour of the swapped piece if it has one, else the
    /// board's commonest, else red.
    /// </summary>
    readonly TileColour colour = (other as StandardColour_Tile)?.Colour ?? GameSpecificMatch3Service.GetPopularBoardColour(board) ?? TileColour.Red;

    /// <summary>A claimed piece, the lock on it, and whether that lock was invincible before.</summary>
    readonly record struct Target(Tile Piece, Cell? Lock, bool LockWasInvincible);

    IAnimationSettings Timings => board.Animation.BoardView.AnimationSettings;

    public async Task Run()
    {
        // A counter lets blasts overlap: with two running, the first to end takes it from 2 to 1,
        // so it still counts as active.
        board.AddCounter(Bomb_TileArchetype.DiscoBallBombActiveFlag, 1);
        try
        {
            board.Fire(discoBall, new DiscoBallBombChargingEvent());
            discoBall.RunAnimation(new(PowerUpAnimations.DiscoBallBombCharging, discoBall), null, board);
            var spreadableCell = FindSpreadable();
            // There is no wait between these claims, so the whole set is fixed before the first
            // hit. The shuffled order becomes the queue's order.
            foreach (var tile in board.Random.Shuffled(board.TilesInPlay))
                if (IsTarget(tile)) Claim(tile);
            await HitTargets(spreadableCell);
            await Explode(spreadableCell);
        }
        finally
        {
            // Empty after a normal run. After an error it still holds the pieces not yet hit,
            // which would otherwise stay claimed under invincible locks.
            foreach (var target in targets) Release(target);
            discoBall.DestroyTile(board);
            board.AddCounter(Bomb_TileArchetype.DiscoBallBombActiveFlag, -1);
        }
    }

    async Task HitTargets(Cell? spreadableCell)
    {
        var tilesDamaged = new List<Tile>();
        while (targets.TryPeek(out var target))
        {
            var piece = target.Piece;
            var position = piece.Position;
            discoBall.RunAnimation(
                new(PowerUpAnimations.DiscoBallTargetColour, discoBall, null, position, Timings.DiscoBallComboReplaceTime, colour), null, board);
            // The count before this piece is added serves as a zero-based index: 0 for the first
            // target, 1 for the second.
            board.Fire(discoBall, new DiscoBallBombTargetEvent(tilesDamaged.Count));
            await board.Animation.WaitDelay(Timings.DiscoBallComboReplaceTime);
            // The claim must end before the hit, because it made the piece's lock invincible.
            // Dequeuing only after the wait leaves the piece to Run's cleanup if the wait throws.
            Release(targets.Dequeue());
            Hit(piece.Position, piece);
            // Nothing falls past a piece that is bursting. The hold ends when the piece leaves the board.
            if (piece.State == TileState.Destroyed) piece.Hold(this, TileHold.Suspended);
            if (spreadableCell != null) BombDamage.SpawnSpreadable(spreadableCell, position, board);
            tilesDamaged.Add(piece);
        }
        if (tilesDamaged.Count > 0) board.InvokeOnGroupTileDamaged(tilesDamaged);
    }

    async Task Explode(Cell? spreadableCell)
    {
        await board.Animation.WaitDelay(Timings.DiscoBallTransitionTime);
        var explosion = discoBall.RunAnimationAsync(new(PowerUpAnimations.DiscoBallBombExplode, discoBall), null, board);
        await board.Animation.WaitDelay(Timings.DiscoBallBombExplodeTime);
        if (board.Positioning.AnyCellHasTag(discoBall.Position, CellTag.Lock, out var lockCell)) lockCell.Invincible = false;
        Hit(discoBall.Position, null);
        if (spreadableCell != null)
        {
            BombDamage.SpawnSpreadable(spreadableCell, discoBall.Position, board);
            if (other != null) BombDamage.SpawnSpreadable(spreadableCell, other.Position, board);
        }
        discoBall.DestroyTile(board);
        discoBall.StopTrackingAnimation(); // pieces need not wait until it has burst
        // Holds back Run's cleanup, and with it the counter, until the animation has ended.
        await explosion;
    }

    Cell? FindSpreadable()
    {
        if (!board.Positioning.AnyCellHasTag(discoBall.Position, CellTag.DamageSpreadable, out var cell) && other != null)
            board.Positioning.AnyCellHasTag(other.Position, CellTag.DamageSpreadable, out cell);
        return cell;
    }

    bool IsTarget(Tile tile) => tile is StandardColour_Tile { IsFree: true } piece && piece.Colour == colour;

    void Claim(Tile piece)
    {
        board.Positioning.AnyCellHasTag(piece.Position, CellTag.Lock, out var lockCell);
        // Reads the lock's invincibility before it is overwritten below, so that Release can
        // restore a lock that was invincible already.
        targets.Enqueue(new(piece, lockCell, lockCell is { Invincible: true }));
        piece.Hold(this, TileHold.Claimed);
        if (lockCell != null) lockCell.Invincible = true;
    }

    void Release(Target target)
    {
        if (target.Lock != null) target.Lock.Invincible = target.LockWasInvincible;
        target.Piece.Release(this);
    }

    void Hit(BoardPosition position, Tile? piece)
    {
        // The ball's own place is passed without a piece and is damaged without a claim.
        if (piece == null || BombDamage.ClaimHit(piece, hitOnceTileIds)) board.Damage(position, 1);
        foreach (var direction in DirectionUtils.Directions)
        {
            var beside = DirectionUtils.AddDirection(position, direction);
            if (!board.Positioning.TryGetTileAtPosition(beside, out var neighbour)) continue;
            // An obstacle beside three targets passes Add at the first and fails at the other two,
            // so one delayed hit is started. That task is not awaited here.
            if (IsHurtBeside(neighbour) && BombDamage.ClaimHit(neighbour, hitOnceTileIds) && hitNeighbours.Add(neighbour))
                board.Start(HitNeighbour(neighbour, board.Tiles[position] ?? discoBall));
            // Neither set guards this, so a tagged cell beside three targets takes 3 damage. It is
            // reached only where a tile stands.
            if (board.Positioning.AnyCellHasTag(beside, CellTag.TakesIndirectFromDiscoBall, out var cell)) cell.Damage(1, board);
        }
    }

    async Task HitNeighbour(Tile neighbour, Tile hitPiece)
    {
        await board.Animation.WaitDelay(Timings.DestroyDuration);
        neighbour.DamageAdjacent(1, board, discoBall, hitPiece);
    }

    static bool IsHurtBeside(Tile tile) =>
        tile is not (StandardColour_Tile or Bomb_Tile) && !tile.TileArchetype.HasTag(TileTag.IgnoreAdjacentDamage);
}
