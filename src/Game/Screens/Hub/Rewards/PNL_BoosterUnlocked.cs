using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Screens.Level;

namespace Lumavale.Screens.Hub;

/// <summary>
/// Announces the booster that the player's level unlocks, has it granted meanwhile, and flies it into the play button. If the popup was not shown or
/// the grant has failed, the booster is granted silently when the level begins.
/// </summary>
public sealed class PNL_BoosterUnlocked : PNL_BaseMatch3Panel
{
    /// <summary>Moves all that is seen. Its state "Leaves" clears the screen for the flights.</summary>
    public required Animator content;
    public required UILocLabelTextMesh boosterNameText;
    public required UILocLabelTextMesh BoosterHelpText { get; set; }
    public required ItemIcon boosterImage;
    /// <summary>Number of boosters that fly, however many were granted.</summary>
    public int boostersUnlockedAmount = 3;
    public float delayBetweenParticleSpawns = .5f;

    string boosterUnlockedID = "";
    /// <summary>The latest grant; false when it has failed.</summary>
    Task<bool> granting = Task.FromResult(false);
    bool isClaimed;

    public static PNL_BoosterUnlocked Instance => UIPanelService.GetPanel<PNL_BoosterUnlocked>(Match3PanelIDs.BoosterUnlocked);

    /// <summary>The booster that the player's level unlocks; null for none, or if the player has it. Power-ups don't count: a win grants them.</summary>
    static Match3BoosterUnlockSettings? DueUnlock
    {
        get
        {
            if (!BaseMatch3Settings.Instance.GetBoosterUnlockedForLevel(PlayerData.CurrentMatch3Level, out var unlock)) return null;
            bool isDue = Match3BoosterService.IsBooster(unlock.BoosterId) && !Match3.IsBoosterUnlocked(unlock.BoosterId);
            return isDue ? unlock : null;
        }
    }

    public void AttemptShowPanel()
    {
        if (DueUnlock is not { } unlock) return;
        SetUpUnlockedBoosterUI(unlock);
        UIPanelService.Show(PanelId);
        granting = GrantItems(unlock);
    }

    public void SetUpUnlockedBoosterUI(Match3BoosterUnlockSettings unlock)
    {
        boosterUnlockedID = unlock.BoosterId;
        boosterImage.ShowCount(BaseMatch3Settings.Instance.GetBoosterSettings(unlock.BoosterId).BoosterSprite!, unlock.UnlockQuantity);
        boosterNameText.Set(BoosterTypes.GetTitleLocID(unlock.BoosterId));
        BoosterHelpText.Set(BoosterTypes.GetBodyLocID(unlock.BoosterId));
    }

    /// <summary>Never fails: a level can be played without the gift.</summary>
    public async Task AttemptGrantBoostersFailsafe()
    {
        await granting;
        if (DueUnlock is not { } unlock) return;
        EngineLog.Error("Granting booster unlock failsafe.");
        granting = GrantItems(unlock);
        await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, granting);
    }

    public async Task UI_OnClicked()
    {
        if (isClaimed) return;
        isClaimed = true;
        try
        {
            bool isGranted = await granting;
            content.Play("Leaves");
            if (isGranted) await SpawnBoosterFlyouts();
            else await AsyncCall.ShowErrorPopup(new LocID("Gift_Late"));
        }
        finally { UI_ClosePopup_Confirm(); }
    }

    protected override void OnInit() => EventManager.Listen<Match3BoardCreated>(LevelStarted);

    protected override void OnTurnOn()
    {
        base.OnTurnOn();
        isClaimed = false;
        content.Rebind();
    }

    void LevelStarted()
    {
        if (!Match3TestLevel.IsInTestLevel) AttemptGrantBoostersFailsafe().Forget(ToString());
    }

    static async Task<bool> GrantItems(Match3BoosterUnlockSettings unlock)
    {
        try
        {
            await Match3.Match3Api.GrantUnlockBoosters(unlock.BoosterId, unlock.UnlockLevel, unlock.UnlockQuantity);
            return true;
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, $"Granting {unlock.BoosterId}");
            return false;
        }
    }

    /// <summary>The boosters appear one by one, then fly off one by one.</summary>
    async Task SpawnBoosterFlyouts()
    {
        var hub = UIPanelService.GetPanel<PNL_HubWorld>(UIPanelIds.HubWorld);
        List<Task> requests = [];
        for (int i = 0; i < boostersUnlockedAmount; i++)
        {
            await Wait.Seconds(delayBetweenParticleSpawns);
            requests.Add(hub.NewSystemShowFlyout(new(
                Match3BoosterService.GetBoosterItemID(boosterUnlockedID), HubWorldFlyouts.FlyoutPositioningScheme.ThreeBoostersPositioning, amount: 1,
                showAmount: false, positioningIndexOverride: i, emitTriggerArgs: new(HubWorldFlyouts.EmitTrigger.CustomWait, i))));
        }
        for (int i = 0; i < boostersUnlockedAmount; i++)
        {
            await Wait.Seconds(delayBetweenParticleSpawns);
            hub.TriggerCustomFlyout(i);
        }
        await Task.WhenAll(requests);
    }
}
