using System.Numerics;

namespace Lumavale.Events;

/// <summary>
/// The whole ladder as a fountain that tapers to its top; in a wide window, tables side by side. It opens at the current tier; when it opens by itself, it
/// scrolls there from the last tier.
/// </summary>
public sealed class PNL_CascadeEventRewards : CascadeEventPopup
{
    /// <summary>Lies switched off in the scrolled content, anchored to its foot.</summary>
    public required CascadeEventRewardCard centerCardTemplate;
    public required UIScroll scrollView;
    /// <summary>Pixels below the first tier.</summary>
    public float Foot { get; set; }
    /// <summary>Pixels above the last tier.</summary>
    public float Head { get; set; }
    /// <summary>Size of a tier as a share of the one below.</summary>
    public float Taper { get; set; } = 1;
    /// <summary>In a wide window: pixels from one table's middle to the next.</summary>
    public float TableWidth { get; set; } = 980;
    /// <summary>In a wide window: pixels before the first table and after the last.</summary>
    public float TableMargin { get; set; } = 120;
    /// <summary>In a wide window: pixels from the lower edge to the tables' tops.</summary>
    public float TableHeight { get; set; } = 700;
    /// <summary>Carries the lowest tier of the fountain.</summary>
    public required SceneObject Floor { get; set; }
    public required FollowTransform tooltipContainer;
    public required SceneObject textTooltip;
    public required RewardRow itemTooltip;
    public required UILocLabelTextMesh MissingLabel { get; set; }
    public float initialAutoScrollDelay = 1, autoScrollDuration = 1;

    CopyPool<CascadeEventRewardCard>? cards;
    CancellationTokenSource? cancellationTokenSource;

    protected override string ScreenType => "cascade_rewards";

    public override void SetupEventPopup(CascadeEventScriptable _eventScriptable)
    {
        base.SetupEventPopup(_eventScriptable);
        cancellationTokenSource?.Cancel();
        tooltipContainer.Object.SetActive(false);
        cards ??= new(centerCardTemplate);
        cards.HideAll();
        var tiers = _eventScriptable.GetCurrentEventRewards();
        int current = _eventScriptable.GetClaimableRewardTier() + 1;
        bool areTables = WhenWide.IsWide;
        Floor.SetActive(!areTables);
        var (start, end) = areTables ? (TableMargin, TableMargin) : (Foot, Head);
        float length = start;
        // Tables are placed from the middle of the scrolled content.
        float middleOfContent = (2 * TableMargin + tiers.Count * TableWidth) / 2;
        float target = 0;
        foreach (var (index, tier) in tiers.Index())
        {
            var card = cards.Take();
            float scale = areTables ? 1 : MathF.Pow(Taper, index);
            float step = areTables ? TableWidth : card.Object.Rect!.Size.Y * scale;
            card.Object.Rect!.AnchoredPosition = areTables
                ? new Vector2(length + step / 2 - middleOfContent, TableHeight)
                : new Vector2(0, length);
            card.Object.LocalScale = new Vector2(scale);
            card.Setup(tier, index, claimed: index < current, isNext: index == current, isTop: index == tiers.Count - 1, areTables);
            bool isLocked = index > current;
            card.OnClickEvent = isLocked ? () => PressReward(card, tier) : null;
            if (index <= current) target = length + step / 2;
            length += step;
        }
        length += end;
        scrollView.StopMovement();
        scrollView.Content.SizeDelta = areTables ? new Vector2(length, 0) : new Vector2(0, length);
        UILayout.Now();
        float view = areTables ? scrollView.View.Size.X : scrollView.View.Size.Y;
        float goal = Math.Clamp((target - view / 2) / Math.Max(1, length - view), 0, 1);
        if (_eventScriptable.ShouldAutoOpenAllRewards) ScrollToTargetReward(goal).Forget(ToString());
        else scrollView.Position = new Vector2(goal);
    }

    public void ShowAgain() => SetupEventPopup(CascadeEventScriptable.Current);

    public void UI_Info()
    {
        UI_ClosePopup_Cancel();
        UIPanelService.Show(CascadeEventScriptable.Current.SetupStartPopup().PanelId);
        ReportButton("cascade_info_button", ScreenType);
    }

    public void UI_Close()
    {
        ReportButton("cascade_close_button", ScreenType);
        UI_ClosePopup_Confirm();
    }

    protected override void OnTurnOn() => ShowAgain();

    protected override void OnTurnOff() => cancellationTokenSource?.Cancel();

    /// <summary>Shows a tooltip: what is in a box, or how many points any other reward still needs.</summary>
    void PressReward(CascadeEventRewardCard card, CascadeEventRewardTier tier)
    {
        EventManager.Fire(this, new TooltipOpenedEvent());
        bool isBox = tier.customRewardSprite != null;
        tooltipContainer.Object.SetActive(false);
        tooltipContainer.Object.SetActive(true); // A tooltip that is open already opens anew at this reward.
        tooltipContainer.SetupFollowTransform(card.reward.Object);
        textTooltip.SetActive(!isBox);
        itemTooltip.Object.SetActive(isBox);
        if (isBox) itemTooltip.Show(tier.rewards);
        else
        {
            int missing = tier.requiredPointsCumulative - CascadeEventScriptable.Current.TypedPlayerEventData.EventPoints;
            MissingLabel.Set("Cascade_Missing", [LocSubstring.Number(missing)]);
        }
    }

    /// <param name="goal">0 is the first tier, 1 the last.</param>
    async Task ScrollToTargetReward(float goal)
    {
        cancellationTokenSource = new();
        var token = cancellationTokenSource.Token;
        scrollView.Enabled = false;
        try
        {
            for (float time = -initialAutoScrollDelay; time < autoScrollDuration; time += Time.Delta)
            {
                float share = Math.Max(0, time / autoScrollDuration);
                scrollView.Position = new Vector2(float.Lerp(1, goal, EaseFunc.Evaluate(Ease.InOutQuad, share)));
                await Wait.NextFrame(token);
            }
            scrollView.Position = new Vector2(goal);
        }
        finally { scrollView.Enabled = true; }
    }
}
