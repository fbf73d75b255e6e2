using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// The base of nearly every look of a tile: it brings the tile's view to where the rules want it. Tiles fall in, land, merge, shrink, and ride on
/// belts. Derived classes copy place and size onto what is drawn. Falls and what the player causes stand in the files beside this one.
/// </summary>
public abstract partial class TweenTransform_TileViewArchetype<TileType, TileViewType> : TileViewArchetype<TileType, TileViewType>, IEffectArchetype
    where TileType : Tile where TileViewType : TweenTransform_TileViewData, new()
{
    /// <summary>True when a collected piece flies to its goal. Otherwise the goal's number changes at once.</summary>
    public bool ShowFlyout { get; set; } = true;

    /// <summary>The effects that this look plays: they are made ready before the level.</summary>
    public Match3PFXType[] UsedPFXTypes { get; set; } = [];

    public IReadOnlyList<Match3PFXType> RequiredPFXTypes => UsedPFXTypes;

    protected override ValueTask<FlyoutParams?> SpawnGoalIconFlyout(TileType tile, TileViewType tileView, CancellationToken cancellationToken)
    {
        if (!ShowFlyout) return default;
        return new(new FlyoutParams
        {
            Icon = tile is StandardColour_Tile piece
                ? BoardUI.ViewLibrary.GetColourTileIcon(piece.Colour)
                : BoardUI.ViewLibrary.GetArchetypeIcon(tile.TileArchetype),
            StartPosition = BoardContainer.ToWorld(tileView.Position + new Vector2(tile.Size.Width - 1, tile.Size.Height - 1) / 2),
        });
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, TileType tile, TileViewType tileView, BoardController boardController, CancellationToken cancellationToken)
    {
        if (!HasBoard) return Task.CompletedTask;
        return request.AnimType switch
        {
            BoardAnimations.TileSpawned => RunSpawnedAnimation(tile, tileView, cancellationToken),
            BoardAnimations.TileFall => RunFallAnimation(tile, tileView),
            BoardAnimations.TileLanded => RunTileLandedAnimation(tile, tileView, cancellationToken),
            BoardAnimations.TileMatched => RunMatchedAnimation(request.TargetPos, tile, tileView, cancellationToken),
            BoardAnimations.TileSelected => RunSelectedAnimation(tileView, cancellationToken),
            BoardAnimations.TileDestroyed => RunDestroyedAnimation(request.Target, tileView, cancellationToken),
            BoardAnimations.TileShiftPosition => RunShiftPositionAnimation(request.TargetPos, tileView, cancellationToken),
            BoardAnimations.TileConveyorTeleport => RunConveyorTeleportAnimation(request.TargetPos, tileView, cancellationToken),
            _ => Task.CompletedTask,
        };
    }

    protected override void OnTileCreated(TileType tile, TileViewType tileView, BoardController boardController)
    {
        PositionTileView(tile, tileView);
        tileView.Scale = Vector2.One;
    }

    protected override void OnTileUpdate(TileType tile, TileViewType tileView, BoardController boardController)
    {
        if (tileView.Falling) UpdateFall(tile, tileView);
        else if (IsOffDuty(tile, tileView))
        {
            tileView.Position = BoardUI.BoardToLocalPosition(tile.Position);
            tileView.UseTileFallHidePosition = false;
        }

        if (tileView.TransformChanged)
        {
            tileView.Transform = Matrix3x2.CreateScale(tileView.Scale) * Matrix3x2.CreateTranslation(tileView.Position);
            tileView.TransformChanged = false;
        }
        BoardUI.Place(tile, tileView);
    }

    protected override void OnTileDestroyed(TileType tile, TileViewType tileView, BoardController boardController)
    {
        base.OnTileDestroyed(tile, tileView, boardController);
        tileView.EndCurrentAnimation(forceKillTween: true);
    }

    /// <summary>True when nothing moves the view, so that it belongs on its cell.</summary>
    static bool IsOffDuty(TileType tile, TileViewType tileView)
    {
        if (tile.State is TileState.Falling or TileState.Matched or TileState.Destroyed) return false;
        if (tileView.ActiveTween.IsActive || tileView.LerpAnimationActive) return false;
        return tileView.ViewState == ViewState.AtRest && Time.Frame - tileView.LastTweenCompleteFrame > 2; // after a swap the tile follows its view
    }

    /// <summary>Puts a new view on its cell or, when the tile comes in at the edge of the floor, hidden one step before that.</summary>
    void PositionTileView(TileType tile, TileViewType tileView)
    {
        var board = BoardState;
        var before = board.Positioning.GetNegativeTileFallDownPosition(tile.Position);
        bool mayComeIn = !tile.PreventFallSpawn && !board.FirstTick;
        bool comesIn = mayComeIn && !board.Positioning.CellExistsAtPosition(before) && !board.Positioning.IsWallBetweenPositions(before, tile.Position);
        tileView.Position = BoardUI.BoardToLocalPosition(comesIn ? before : tile.Position);
        if (comesIn)
        {
            tileView.UseTileFallHidePosition = true;
            tileView.TileFallHidePosition = tileView.Position;
        }
    }

    // ---- Driving a view ----

    /// <summary>Ends the view's present movement, and lets the tween move it.</summary>
    /// <param name="state">The view's state until the end of the tween. Then it is at rest.</param>
    /// <param name="forced">True to stop the present movement where it is, instead of jumping to its end.</param>
    static Tween Drive(TileViewType tileView, ViewState state, Tween tween, bool forced = false)
    {
        tileView.EndCurrentAnimation(forced);
        tileView.ViewState = state;
        tileView.CompleteLastTween = true;
        tileView.ActiveTween = tween.Manual().OnEnd(() =>
        {
            tileView.ActiveTween = default;
            tileView.ViewState = ViewState.AtRest;
        });
        return tileView.ActiveTween;
    }

    static Tween MoveTo(TileViewType tileView, Vector2 place, float seconds) =>
        Tweens.To(() => tileView.Position, value => tileView.Position = value, place, seconds);

    static Tween ScaleTo(TileViewType tileView, float scale, float seconds) =>
        Tweens.To(() => tileView.Scale, value => tileView.Scale = value, new Vector2(scale), seconds);

    // ---- Coming and going ----

    async Task RunSpawnedAnimation(TileType tile, TileViewType tileView, CancellationToken cancellationToken)
    {
        if (BoardState.FirstTick) return;
        EventManager.Fire(this, new TileSpawnedEvent(tile.TileArchetype.Name));
        if (tile.TileArchetype.HasTag(TileTag.Bomb)) await Wait.Seconds(AnimationSettings.BoosterSpawnDelay);
        if (tile.State == TileState.Destroyed) return;

        FollowTileAhead(tile, tileView);
        if (!tile.PreventFallSpawn)
        {
            tileView.Scale = Vector2.One;
            return;
        }
        // The tile has its full size already: the tween shows nothing, and only keeps the rules waiting.
        var settings = AnimationSettings;
        tileView.ActiveTween = ScaleTo(tileView, 1, settings.SpawnDuration).Manual().Eased(settings.SpawnedEasing).OnEnd(() => tileView.ActiveTween = default);
        await tileView.ActiveTween.Wait(cancellationToken);
    }

    /// <summary>Shrinks the piece or, when its match makes a power-up, slides it to where that will stand.</summary>
    Task RunMatchedAnimation(BoardPosition target, TileType tile, TileViewType tileView, CancellationToken cancellationToken)
    {
        if (tileView.Destroyed) return Task.CompletedTask;
        tileView.Destroyed = true;
        var settings = AnimationSettings;
        bool isMerging = target.X >= 0;
        if (isMerging) SetMergeRenderOrder(tile, tileView, target);
        var tween = isMerging
            ? MoveTo(tileView, BoardUI.BoardToLocalPosition(target), settings.TileMergeDuration).Eased(Ease.InQuad)
            : ScaleTo(tileView, 0, settings.MatchedDuration).Eased(settings.DestroyedEasing);
        return Drive(tileView, ViewState.AnimatingPassive, tween.Unscaled()).Wait(cancellationToken);
    }

    /// <summary>Draws pieces that are nearer to the place of the merge on top.</summary>
    static void SetMergeRenderOrder(TileType tile, TileViewType tileView, BoardPosition target)
    {
        if (tileView is not StandardColour_TileViewData { SortingGroupController: { } group }) return;
        var size = BoardState.SectionSize;
        group.SetSortOrderGainedByMerging(Math.Max(size.Width, size.Height) - Math.Abs(tile.Position.X - target.X) - Math.Abs(tile.Position.Y - target.Y) - 1);
    }

    Task RunDestroyedAnimation(Tile? source, TileViewType tileView, CancellationToken cancellationToken)
    {
        if (tileView.Destroyed) return Task.CompletedTask;
        tileView.Destroyed = true;
        var settings = AnimationSettings;
        var tween = ScaleTo(tileView, 0, source is Bomb_Tile { IsBlast: true } ? 0 : settings.DestroyDuration).Eased(settings.DestroyedEasing).Unscaled();
        return Drive(tileView, ViewState.AnimatingPassive, tween, forced: true).Wait(cancellationToken);
    }

    // ---- Belts ----

    Task RunShiftPositionAnimation(BoardPosition target, TileViewType tileView, CancellationToken cancellationToken)
    {
        if (tileView.Destroyed) return Task.CompletedTask;
        EventManager.Fire(this, new TileShiftPositionEvent());
        var tween = MoveTo(tileView, BoardUI.BoardToLocalPosition(target), AnimationSettings.ConveyorBeltMoveTime).Eased(Ease.InOutQuart);
        return Drive(tileView, ViewState.AnimatingPassive, tween).Wait(cancellationToken);
    }

    Task RunConveyorTeleportAnimation(BoardPosition target, TileViewType tileView, CancellationToken cancellationToken)
    {
        if (tileView.Destroyed) return Task.CompletedTask;
        EventManager.Fire(this, new TileConveyorTeleportEvent());
        float half = AnimationSettings.ConveyorBeltMoveTime / 2;
        var tween = Tweens.Sequence()
            .Append(ScaleTo(tileView, 0, half).Eased(Ease.InQuad))
            .Call(() => tileView.Position = BoardUI.BoardToLocalPosition(target))
            .Append(ScaleTo(tileView, 1, half).Eased(Ease.OutQuad));
        return Drive(tileView, ViewState.AnimatingPassive, tween.Unscaled()).Wait(cancellationToken);
    }
}
