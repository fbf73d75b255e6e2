using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>The base of the looks of pot and basket. An icon of each piece that they make flies to its place; when it lands, the piece appears.</summary>
public abstract class PieceMaker_TileViewArchetype<TileViewType> : Template_TileViewArchetype<MixingPot_Tile, TileViewType>
    where TileViewType : SceneObject_TileViewData, new()
{
    /// <param name="growTime">Seconds in which the icon grows out of nothing.</param>
    protected async Task FlyPiece(Picture? icon, SceneObject from, BoardPosition to, Vector2 direction, float growTime, CancellationToken cancellationToken)
    {
        cancellationToken.ThrowIfCancellationRequested();
        EventManager.Fire(this, new TileReplacedEvent());
        if (Effects is not { } effects || !from.Exists()) return;
        var replaced = BoardState.Tiles[to];
        await effects.SpawnFlyoutIcon(new()
        {
            Icon = icon,
            StartPosition = from.Position,
            EndPosition = BoardUI.BoardToWorldPosition(to),
            StartScale = Vector2.Zero,
            InitialDirection = direction,
            CancellationToken = cancellationToken,
            OverridePositionSetter = (position, rotation, _, time, share, flying) =>
            {
                if (!flying.Exists()) return;
                flying.Position = position;
                // The icon lands upright, as the piece will stand.
                flying.Rotation = rotation * (1 - share);
                flying.LocalScale = new(time < growTime ? time / growTime : 1);
            },
        });
        if (replaced != null && !cancellationToken.IsCancellationRequested) effects.SpawnTileMatchOrDestroyedPFX(replaced);
    }

    protected void SendEmptiedEvent(Tile tile) => EventManager.Fire(this, new TileDamagedEvent(tile, 0));
}
