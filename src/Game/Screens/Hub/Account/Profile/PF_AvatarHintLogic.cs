using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>Marks the currency bar's avatar with a badge while there is a new face, and with a tooltip until the player has pressed it once.</summary>
public sealed class PF_AvatarHintLogic : Component
{
    const string SeenKey = "AvatarTooltipSeenFlag", Calls = nameof(Calls);

    public required SceneObject notifierObject, tooltipObject;

    [NeedsAnimator(Parameters = [Calls])]
    public required Animator TooltipAnimator { get; set; }

    bool wasHubIdle, hasShownTooltip;

    static bool IsHubIdle => FSM_HubWorld.InMainMenu && !FSM_HubWorld.IsShowingHubWorldPopups;

    public void RefreshNewAvatar()
    {
        wasHubIdle = IsHubIdle;
        bool hasNews = wasHubIdle && !Service.Get<UIPanelService>().ActivePanels.Contains(UIPanelIds.PartyQuestContest)
            && Service.Get<AvatarAssetLoader>().GetUnconfirmedNewAvatarIndex().Count > 0;
        notifierObject.SetActive(hasNews);
        tooltipObject.SetActive(hasNews && Preferences.GetInt(SeenKey) != 1);
        if (!tooltipObject.ActiveSelf || hasShownTooltip) return;
        hasShownTooltip = true;
        TooltipAnimator.SetTrigger(Calls);
    }

    public void SeenFirstTime()
    {
        if (tooltipObject.ActiveSelf) Preferences.Set(SeenKey, 1);
    }

    protected override void OnEnable() => RefreshNewAvatar();

    protected override void OnUpdate()
    {
        if (IsHubIdle != wasHubIdle) RefreshNewAvatar();
    }
}
