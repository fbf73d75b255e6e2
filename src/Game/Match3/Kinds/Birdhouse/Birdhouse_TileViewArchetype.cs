/*
 * Plays the animations that the board requests for a birdhouse and for the doves in its template.
 * A request whose data is an int concerns the dove with that index; any other concerns the house.
 * The template's FlyoutCount links the two: a leaving dove raises it, the end of its landing
 * lowers it, and Break hides the house and then waits for zero before the view may rest. So a
 * dove's leave request has to come before its replace request.
 */
using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>A house that is taken apart around its doves. They belong to its template, so its view stays until the last of them has landed.</summary>
public class Birdhouse_TileViewArchetype : Template_TileViewArchetype<Tile, BirdhouseViewData>
{
    /// <summary>Seconds for which the house still stands while its doves take off.</summary>
    const float TakeOffTime = .25f;

    static readonly int wobbleTrigger = Animator.Hash("Wobble");
    static readonly int impactTrigger = Animator.Hash("Impact");
    static readonly int takeOffTrigger = Animator.Hash("Destroy");
    static readonly int landTrigger = Animator.Hash("Land");
    static readonly int landState = Animator.Hash("ANM_O_Pigeon_Land");
    static readonly int blinkState = Animator.Hash("ANM_O_Pigeon_BlinkLoop");

    protected override void OnTileCreated(Tile tile, BirdhouseViewData tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        tileView.Component.SetVisualHealth(tile.Health);
    }

    protected override async ValueTask<FlyoutParams?> SpawnGoalIconFlyout(Tile tile, BirdhouseViewData tileView, CancellationToken cancellationToken)
    {
        // Returns no flyout, but only after the same delay that Break uses, so the caller does not
        // go on while the house still stands.
        await Wait.Seconds(TakeOffTime, cancellationToken);
        return null;
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, Tile tile, BirdhouseViewData tileView, BoardController boardController, CancellationToken cancellationToken)
    {
        var parts = tileView.Component;
        if (request.Data is int dove)
        {
            // Pieces may fall into the house's place before its doves have landed.
            tile.StopTrackingAnimation();
            tileView.ViewState = ViewState.AnimatingPassive;
            // An int with any type but the first two counts as a landing, and that needs the
            // dove's own tile as Target.
            return request.AnimType switch
            {
                Birdhouse_TileArchetype.AnimBirdhouseDoveLeave => RunBirdhouseLeaveAnim(parts, dove, cancellationToken),
                Birdhouse_TileArchetype.AnimBirdhouseDoveScaleUp => GrowToPiece(parts.DoveObjects[dove]).Wait(cancellationToken),
                _ => RunBirdhouseReplaceAnim(parts, dove, request.Target!, cancellationToken),
            };
        }
        switch (request.AnimType)
        {
            case BoardAnimations.TileCollected:
                // Health below zero is shown as zero: -1 gives the same look as 0.
                parts.SetVisualHealth(Math.Max(tile.Health, 0));
                parts.Animator.SetTrigger(impactTrigger);
                return Task.CompletedTask;

            case BoardAnimations.TileDestroyed: return Break(tile, tileView, cancellationToken);

            case BoardAnimations.TileSelected:
                if (tileView.Destroyed) return Task.CompletedTask;
                Service.TryGet<HapticService>()?.LightImpact();
                parts.Animator.SetTrigger(wobbleTrigger);
                break;
        }
        return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
    }

    /// <summary>
    /// Ends when the house is hidden, after a quarter of a second. The wait for the doves goes on
    /// in StayForDoves, which is not awaited here.
    /// </summary>
    static async Task Break(Tile tile, BirdhouseViewData tileView, CancellationToken cancellationToken)
    {
        tileView.EndCurrentAnimation(forceKillTween: false);
        tileView.Destroyed = true;
        tileView.ViewState = ViewState.AnimatingPassive;
        try
        {
            await Wait.Seconds(TakeOffTime, cancellationToken);
            tileView.Component.Hide();
        }
        finally
        {
            StayForDoves().Forget($"The doves of {tile}");
        }

        async Task StayForDoves()
        {
            // Doves have to be counted before this begins, or the count is zero at once and the
            // view rests while they fly. After a cancellation the view state is left as it is.
            if (!await Wait.Until(() => tileView.Component.FlyoutCount == 0, cancellationToken).OrCancelled()) tileView.ViewState = ViewState.AtRest;
        }
    }

    static async Task RunBirdhouseLeaveAnim(Birdhouse_TemplateReferences parts, int dove, CancellationToken cancellationToken)
    {
        // Raised before the first await, so the dove is counted as soon as the method is called.
        parts.FlyoutCount++;
        parts.DoveAnimators[dove].SetTrigger(takeOffTrigger);
        await Wait.Seconds(TakeOffTime, cancellationToken);
    }

    static Tween GrowToPiece(SceneObject dove) => Tweens.Sequence().Append(dove.ScaleTo(1, TakeOffTime)).Join(dove.LocalRotateTo(0, TakeOffTime));

    async Task RunBirdhouseReplaceAnim(Birdhouse_TemplateReferences parts, int index, Tile piece, CancellationToken cancellationToken)
    {
        var dove = parts.DoveObjects[index];
        var animator = parts.DoveAnimators[index];
        var place = BoardUI.BoardToWorldPosition(piece.Position);
        try
        {
            // Not awaited, so the dove grows and turns upright during its flight.
            _ = GrowToPiece(dove);
            if (Effects is { } effects)
            {
                await effects.SpawnFlyoutIcon(new()
                {
                    StartPosition = dove.Position,
                    EndPosition = place,
                    CancellationToken = cancellationToken,
                    OverridePositionSetter = (position, _, _, _, _, _) => dove.Position = position,
                });
            }
            // Keeps a cancelled dove from landing and from hiding the piece, even if the flight
            // was skipped or ended without an exception.
            cancellationToken.ThrowIfCancellationRequested();
            // Without an effects service there is no flight, and this alone brings the dove to its
            // place.
            dove.Position = place;
            Effects?.SpawnTileMatchOrDestroyedPFX(piece);
            if (BoardUI.GetTileViewData(piece) is TweenTransform_TileViewData replaced) replaced.Scale = Vector2.Zero; // a dove's tile takes its place

            animator.SetTrigger(landTrigger);
            await animator.WaitAnimationCompleteAsync(landState, cancellationToken, blinkState);
            Service.TryGet<HapticService>()?.MediumImpact();
            DisableNextFrame(dove, cancellationToken).Forget("A dove that has landed");
        }
        finally
        {
            // Runs after a cancellation or failure too; a dove that stayed counted would keep
            // StayForDoves waiting.
            parts.FlyoutCount--;
        }
    }

    /// <summary>Hides the template's dove one frame later, when the dove's own tile is seen.</summary>
    static async Task DisableNextFrame(SceneObject dove, CancellationToken cancellationToken)
    {
        // The count has dropped by now and the view may be at rest, so the dove can be gone before
        // this frame comes.
        if (!await Wait.NextFrame(cancellationToken).OrCancelled() && dove.Exists()) dove.SetActive(false);
    }
}
