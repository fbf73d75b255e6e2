namespace Lumavale.Match3.View;

// Homing flyers: taking them out, sending them off, taking them back.
public sealed partial class Match3EffectsService
{
    SceneObjectRecycler HomingBombs => homingBombRecycler ?? throw new InvalidCastException("homingBombRecycler is null");

    /// <summary>True while the board expects a flyer to land.</summary>
    public bool HomingBombActiveOnBoard => HasBoard && match3Service.BoardController!.BoardState.MarkedHomingPositions.Count > 0;

    public SceneObject CreateNewHomingBomb() => HomingBombs.GetNew();

    /// <summary>Takes a flyer back, if it belongs to the pool.</summary>
    public void ReleaseHomingBomb(SceneObject? flyer)
    {
        if (HomingBombs.Owns(flyer)) HomingBombs.Release(flyer);
    }

    /// <summary>Flies a flyer to a target; ends when it has landed and its explosion has begun. From now on the flyer belongs to the flight.</summary>
    /// <param name="targetTile">The tile that the flyer follows, wherever it falls.</param>
    /// <param name="onHomingBombFly">Called in each frame to find the target. When it returns null, the flyer keeps to the last one.</param>
    public async Task SpawnHomingBomb(
        BoardPosition target, Tile? targetTile, BombEventData_Homing data, SceneObject homingBomb, CancellationToken cancellationToken,
        Func<BoardPosition?> onHomingBombFly)
    {
        if (match3Service == null) throw new InvalidOperationException("Service has not been initialised");
        if (!HasBoard || !Board.BoardContainer.Exists()) ReleaseHomingBomb(homingBomb);
        else await new HomingFlight(this, target, targetTile, data.FlyoutIndex, homingBomb, Settings, onHomingBombFly, cancellationToken).Run();
    }

    /// <summary>Takes the flyer back once it has vanished.</summary>
    public async Task FadeOutHomingBomb(Animator animator, SceneObject homingBomb, CancellationToken cancellationToken)
    {
        try { await animator.WaitAnimationCompleteAsync(Bomb_TileViewArchetype.OffAnimStateId, cancellationToken); }
        finally { HomingBombs.Release(homingBomb); }
    }
}
