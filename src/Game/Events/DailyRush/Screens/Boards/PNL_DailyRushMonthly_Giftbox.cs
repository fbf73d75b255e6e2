using System.Numerics;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The prize of the 28 days. Its box comes flying from the player's row; its title and its medal tell the player's place.</summary>
public sealed class PNL_DailyRushMonthly_Giftbox : PNL_GiftBoxOpen
{
    static readonly LocID[] titles = ["Monthly_First", "Monthly_Second", "Monthly_Third"];

    public float startMoveDelay, moveDuration = 1;
    public required SceneObject animatedTransform, endTransform;
    /// <summary>Share of the way across and up, by the share of the time.</summary>
    public Curve movementCurveX, movementCurveY;
    /// <summary>The box's size by the share of the time.</summary>
    public Curve SizeCurve { get; set; }
    public required UILocLabelTextMesh placementText;

    Vector2 startPosition;
    /// <summary>The player's place, from 1.</summary>
    int placement = -1;

    protected override int boxOpenState => Animator.Hash("ANM_MonthlyLeaderboard_Open_Idle");

    /// <param name="placement">The player's place, from 0.</param>
    public void SetMonthlyLeaderboardPlacement(int placement, Vector2 startPosition)
    {
        this.placement = placement + 1;
        this.startPosition = startPosition;
        if (titles.ElementAtOrDefault(placement) is { } title) placementText.Set(title);
    }

    protected override async Task OnShowSequencesAsync()
    {
        var token = Showing;
        giftBoxAnimator.SetInteger("placement", placement);
        for (float time = -startMoveDelay; time < moveDuration; time += Time.Delta)
        {
            MoveGiftbox(Math.Max(0, time / moveDuration));
            await Wait.NextFrame(token);
        }
        MoveGiftbox(1);
        await base.OnShowSequencesAsync();
    }

    void MoveGiftbox(float share)
    {
        var covered = new Vector2(movementCurveX.Evaluate(share), movementCurveY.Evaluate(share));
        animatedTransform.Position = startPosition + (endTransform.Position - startPosition) * covered;
        animatedTransform.LocalScale = new Vector2(SizeCurve.Evaluate(share));
    }
}
