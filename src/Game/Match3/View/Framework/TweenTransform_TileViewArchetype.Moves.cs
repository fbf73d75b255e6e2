using System.Numerics;

namespace Lumavale.Match3.View;

// Swaps, hints, shuffles, and the shake of a touched tile.
public abstract partial class TweenTransform_TileViewArchetype<TileType, TileViewType>
{
    /// <summary>How far a hint moves a tile, in cells.</summary>
    const float HintWay = .5f;

    /// <summary>Share by which a hint for a tap enlarges a tile.</summary>
    const float HintGrowth = .6f;

    const float ShuffleScale = 1.3f;

    /// <summary>Seconds after which a swap no longer waits for what delays it.</summary>
    const float LongestSwapDelay = 5;

    protected override void OnTileSwapped(TileType tile, BoardPosition swapPosition, TileViewType tileView, BoardController boardController) =>
        RunSwap(tile, BoardUI.BoardToLocalPosition(swapPosition), tileView).Forget($"The swap of {tile}");

    async Task RunSwap(TileType tile, Vector2 target, TileViewType tileView)
    {
        if (tileView.Destroyed) return;
        tileView.EndCurrentAnimation(forceKillTween: false);
        tileView.ViewState = ViewState.AnimatingActive;
        // Anything that hears of the swap in this frame can still delay it.
        await Wait.At(FramePoint.Awaits);
        double latestStart = Time.Now + LongestSwapDelay;
        while (tileView.DelaySwapVisuals)
        {
            if (Time.Now >= latestStart)
            {
                EngineLog.Error($"Something delays the swap of {tile} for too long");
                tileView.DelaySwapVisuals = false;
            }
            await Wait.NextFrame();
        }
        if (tileView.Destroyed)
        {
            // A piece that left for its goal meanwhile has no last animation that ends this state, and the board would wait for it.
            if (tileView.ViewState == ViewState.AnimatingActive) tileView.ViewState = ViewState.AtRest;
            return;
        }
        var tween = MoveTo(tileView, target, AnimationSettings.SwapTime).Eased(tile.State == TileState.Falling ? Ease.Linear : Ease.OutQuad);
        _ = Drive(tileView, ViewState.AnimatingActive, tween.OnEnd(() => tileView.LastTweenCompleteFrame = Time.Frame));
    }

    protected override void OnTileShuffled(TileType tile, TileViewType tileView, BoardController boardController)
    {
        var target = BoardUI.BoardToLocalPosition(tile.Position);
        if (Vector2.Distance(tileView.Position, target) < 1e-5f) return;
        float seconds = AnimationSettings.ShuffleTime;
        Drive(tileView, ViewState.AnimatingActive, Tweens.Sequence()
            .Append(MoveTo(tileView, target, seconds))
            .Insert(0, ScaleTo(tileView, ShuffleScale, seconds / 2).Eased(Ease.OutQuad))
            .Insert(seconds / 2, ScaleTo(tileView, 1, seconds / 2).Eased(Ease.InQuad)).Unscaled()
            .OnEnd(() => (tileView.Position, tileView.Scale) = (target, Vector2.One)), forced: true);
    }

    protected override void OnTileHint(
        TileType tile, TileViewType tileView, BoardPosition hintMovePosition, BoardController boardController, AnimationSettings animationSettings)
    {
        var start = tileView.Position;
        var way = HintWay * Unit(BoardUI.BoardToLocalPosition(hintMovePosition) - start);
        bool isTap = hintMovePosition == tile.Position;
        Nod().Forget($"The hint of {tile}");

        async Task Nod()
        {
            await RunLerp(tileView, animationSettings, amount =>
            {
                if (isTap) tileView.Scale = new Vector2(1 + HintGrowth * amount);
                else tileView.Position = start + way * amount;
            });
            if (isTap && !tileView.Destroyed) tileView.Scale = Vector2.One; // OnTileUpdate restores only the position
        }
    }

    /// <summary>Follows the hint's curve, frame by frame, until its end or until something else moves the view.</summary>
    protected static async Task RunLerp(TileViewType tileView, AnimationSettings animationSettings, Action<float> show)
    {
        if (tileView.LerpAnimationCancellationSource is not { IsCancellationRequested: false }) tileView.LerpAnimationCancellationSource = new();
        var token = tileView.LerpAnimationCancellationSource.Token;
        float length = animationSettings.AIHintAnimationTime;
        tileView.LerpAnimationActive = true;
        try
        {
            for (float timer = 0; timer < length && !token.IsCancellationRequested; timer += Time.Delta)
            {
                show(Math.Clamp(animationSettings.HintAnimationCurve.Evaluate(timer / length), 0, 1));
                await Wait.NextFrame();
            }
        }
        finally
        {
            tileView.LerpAnimationActive = false;
        }
    }

    /// <summary>A tile that was touched and let go shakes a little.</summary>
    protected override void OnTileSelected(TileType tile, TileViewType tileView, IAnimationSettings animationSettings, bool selected, bool wasSwap)
    {
        if (!selected && !wasSwap) Shake(tile);
    }

    protected void Shake(TileType tile) => BoardUI.RunAnimation(new TileAnimationEvent(BoardAnimations.TileSelected, tile)).Forget($"The shake of {tile}");

    Task RunSelectedAnimation(TileViewType tileView, CancellationToken cancellationToken)
    {
        var settings = AnimationSettings;
        if (tileView.Destroyed || tileView.ViewState == ViewState.AnimatingActive || settings.TileSelectShakeCurve.IsEmpty) return Task.CompletedTask;
        tileView.EndCurrentAnimation(forceKillTween: false); // first, because the shake starts where this leaves the view
        return Drive(tileView, ViewState.AnimatingPassive,
            MoveTo(tileView, tileView.Position + Vector2.UnitX, settings.TileSelectShakeDuration).Eased(settings.TileSelectShakeCurve)).Wait(cancellationToken);
    }
}
