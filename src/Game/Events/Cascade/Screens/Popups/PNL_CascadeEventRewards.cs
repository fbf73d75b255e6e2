using System.Numerics;

namespace Lumavale.Events;

/// <summary>The whole ladder as a fountain that tapers to its top. It opens at the current tier; when it opens by itself, it travels there from the top.</summary>
public sealed class PNL_CascadeEventRewards : CascadeEventPopup
{
    /// <summary>Lies switched off in the scrolled content, anchored to its foot.</summary>
    public required CascadeEventRewardCard centerCardTemplate;
    public required UIScroll scrollView;
    /// <summary>Pixels below the first tier and above the last.</summary>
    public float foot, head;
    /// <summary>Each tier is so much smaller than the one below.</summary>
    public float taper = 1;
    public required FollowTransform tooltipContainer;
    public required SceneObject textTooltip;
    public required RewardRow itemTooltip;
    public required UILocLabelTextMesh missingLabel;
    public float initialAutoScrollDelay = 1, autoScrollDuration = 1;

    CopyPool<CascadeEventRewardCard>? cards;
    CancellationTokenSource? cancellationTokenSource;

    protected override string ScreenType => "cascade_rewards";

    public override void SetupEventPopup(CascadeEventScriptable _eventScriptable)
    {
        base.SetupEventPopup(_eventScriptable);
        tooltipContainer.Object.SetActive(false);
        (cards ??= new(centerCardTemplate)).HideAll();
        var (tiers, current) = (_eventScriptable.GetCurrentEventRewards(), _eventScriptable.GetClaimableRewardTier() + 1);
        float height = foot, target = 0;
        foreach (var (index, tier) in tiers.Index())
        {
            var (card, scale) = (cards.Take(), MathF.Pow(taper, index));
            (card.Object.Rect!.AnchoredPosition, card.Object.LocalScale) = (new Vector2(0, height), new Vector2(scale));
            card.Setup(tier, index, claimed: index < current, isNext: index == current, isTop: index == tiers.Count - 1);
            card.OnClickEvent = index > current ? () => PressReward(card, tier) : null;
            float step = card.Object.Rect.Size.Y * scale;
            if (index <= current) target = height + step / 2;
            height += step;
        }
        scrollView.Content.SizeDelta = new Vector2(0, height + head);
        UILayout.Now();
        float view = scrollView.View.Size.Y, goal = Math.Clamp((target - view / 2) / Math.Max(1, height + head - view), 0, 1);
        if (_eventScriptable.ShouldAutoOpenAllRewards) ScrollToTargetReward(goal).Forget(ToString());
        else scrollView.VerticalPosition = goal;
    }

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

    protected override void OnTurnOn() => SetupEventPopup(CascadeEventScriptable.Current);

    protected override void OnTurnOff() => cancellationTokenSource?.Cancel();

    /// <summary>A box tells what is in it; any other reward, how far it is.</summary>
    void PressReward(CascadeEventRewardCard card, CascadeEventRewardTier tier)
    {
        EventManager.Fire(this, new TooltipOpenedEvent());
        bool isBox = tier.customRewardSprite != null;
        tooltipContainer.Object.SetActive(false);
        tooltipContainer.Object.SetActive(true);
        tooltipContainer.SetupFollowTransform(card.reward.Object);
        textTooltip.SetActive(!isBox);
        itemTooltip.Object.SetActive(isBox);
        if (isBox) itemTooltip.Show(tier.rewards);
        else missingLabel.Set("Cascade_Missing", [LocSubstring.Number(tier.requiredPointsCumulative - CascadeEventScriptable.Current.TypedPlayerEventData.EventPoints)]);
    }

    /// <param name="goal">0 is the foot, 1 the top.</param>
    async Task ScrollToTargetReward(float goal)
    {
        var token = (cancellationTokenSource = new()).Token;
        scrollView.Vertical = false;
        try
        {
            for (float time = -initialAutoScrollDelay; time < autoScrollDuration; time += Time.Delta)
            {
                float share = Math.Max(0, time / autoScrollDuration);
                scrollView.VerticalPosition = float.Lerp(1, goal, EaseFunc.Evaluate(Ease.InOutQuad, share));
                await Wait.NextFrame(token);
            }
            scrollView.VerticalPosition = goal;
        }
        finally { scrollView.Vertical = true; }
    }
}
