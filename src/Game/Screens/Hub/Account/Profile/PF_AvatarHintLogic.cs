using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>On the avatar of the currency bar: a badge while a new face waits, and the first time also a word about it.</summary>
public sealed class PF_AvatarHintLogic : Component
{
    const string SeenKey = "AvatarTooltipSeenFlag";

    public required SceneObject notifierObject, tooltipObject;

    bool wasHubIdle;

    static bool IsHubIdle => FSM_HubWorld.InMainMenu && !FSM_HubWorld.IsShowingHubWorldPopups;

    public void RefreshNewAvatar()
    {
        wasHubIdle = IsHubIdle;
        bool calls = wasHubIdle && !Service.Get<UIPanelService>().ActivePanels.Contains(UIPanelIds.PartyQuestContest)
            && Service.Get<AvatarAssetLoader>().GetUnconfirmedNewAvatarIndex().Count > 0;
        notifierObject.SetActive(calls);
        tooltipObject.SetActive(calls && Preferences.GetInt(SeenKey) != 1);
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
