using System.Globalization;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Tutorial;

namespace Lumavale.Screens.Level;

/// <summary>
/// The button of a power-up that the player can take into the next level. A press chooses it or takes the choice back. A player who has none can buy some, and
/// the power-up is then chosen. A power-up that is free for a time is always chosen. The booster service keeps the choice.
/// </summary>
public sealed class UI_M3_PreGame_BoosterBtn : Component
{
    public enum ContainerType { Standard, Empty, Selected, Locked, Unlimited }

    /// <summary>One look of the button.</summary>
    public sealed class BoosterBtnContainer
    {
        public ContainerType ContainersType;
        public required SceneObject Container;

        /// <summary>Shows how many the player has, or how long the power-up is still free.</summary>
        public UILocLabelTextMesh? CountLabel;

        public UIImage? BoosterImage;
    }

    const int UnlockLevel = Match3BoosterService.PowerupUnlockLevel;

    DateTime? unlimitedBoosterEndTime;
    long shownSeconds;

    public string BoosterID = "";
    public required List<BoosterBtnContainer> BtnContainers;
    public required Tooltip LockedTooltip;
    public required UILocLabelTextMesh LockedTooptipLevelText;

    /// <summary>Raised before the button shows why it is locked.</summary>
    public event Action? OnToolTipDisplayed;

    static Match3BoosterService Boosters => Service.Get<Match3BoosterService>();

    static BaseMatch3API Api => Service.Get<IGameMatch3Service>().Match3Api;

    /// <summary>True below the level that unlocks power-ups. At that level they stay locked until their tutorial runs or is done.</summary>
    static bool IsLocked => Api.PlayerData.CurrentMatch3Level switch
    {
        < UnlockLevel => true,
        UnlockLevel => Service.TryGet<IFTUEService>() is { ActiveFTUE: not FTUESectionId.BoosterActivation } tutorial
            && !tutorial.HasCompletedFTUE(FTUESectionId.BoosterActivation),
        _ => false,
    };

    public BoosterBtnContainer? GetBtnContainer(ContainerType containerType) => BtnContainers.Find(look => look.ContainersType == containerType);

    public void SetupButton()
    {
        int count = Api.GetBoosterCount(BoosterID);
        var end = Api.GetBoosterUnlimitedEndTime(BoosterID);
        bool isUnlimited = Api.GetUTCTime() < end;
        bool isOpen = Api.PlayerData.CurrentMatch3Level >= UnlockLevel; // unlike IsLocked, the look doesn't wait for the tutorial
        bool usesStock = isOpen && !isUnlimited;
        unlimitedBoosterEndTime = isUnlimited ? end : null;
        shownSeconds = -1;
        // The choice is taken back when the free time begins or ends, because it was made at another price.
        if (Boosters.LoadedSingularPowerups.TryGetValue(BoosterID, out bool wasUnlimited) && wasUnlimited != isUnlimited)
            Boosters.ToggleLoadedBooster(BoosterID, wasUnlimited);
        if (isUnlimited && !Boosters.SingleBoosterIsLoaded(BoosterID)) Boosters.ToggleLoadedBooster(BoosterID, isUnlimited: true);
        bool isChosen = Boosters.SingleBoosterIsLoaded(BoosterID);

        Get<UIButton>()!.Enabled = !isUnlimited;
        foreach (var look in BtnContainers)
        {
            look.Container.SetActive(look.ContainersType switch
            {
                ContainerType.Standard => usesStock && !isChosen && count != 0,
                ContainerType.Empty => usesStock && count == 0,
                ContainerType.Selected => usesStock && isChosen,
                ContainerType.Unlimited => isOpen && isUnlimited,
                _ => !isOpen,
            });
            if (look.ContainersType != ContainerType.Unlimited) look.CountLabel?.SetNumber(count);
            look.BoosterImage?.Picture = Match3BoosterService.GetTooltipBoosterIcon(BoosterID);
        }
        LockedTooptipLevelText.Set("Booster_Locked", [LocSubstring.Number(UnlockLevel)]);
        if (isUnlimited) ShowTimeLeft(end - Api.GetUTCTime());
    }

    public void SetTooltipActive(bool active)
    {
        if (!active)
        {
            LockedTooltip.Object.SetActive(false);
            return;
        }
        OnToolTipDisplayed?.Invoke();
        LockedTooltip.Show();
    }

    public async Task UI_PressBoosterButton()
    {
        if (IsLocked)
        {
            SetTooltipActive(true);
            return;
        }
        if (Api.GetUTCTime() < Api.GetBoosterUnlimitedEndTime(BoosterID)) return; // the tutorial presses even a button that is off
        if (Api.GetBoosterCount(BoosterID) == 0 && !await Buy()) return;

        if (Boosters.SingleBoosterIsLoaded(BoosterID)) EventManager.Fire(this, new PregamePowerupToggleOffEvent());
        else EventManager.Fire(this, new PregamePowerupToggleOnEvent());
        Boosters.ToggleLoadedBooster(BoosterID, isUnlimited: false);
        SetupButton();
    }

    protected override void OnEnable() => SetTooltipActive(false);

    protected override void OnUpdate()
    {
        if (unlimitedBoosterEndTime is not { } end) return;
        var left = end - Api.GetUTCTime();
        if (left > TimeSpan.Zero) ShowTimeLeft(left);
        else SetupButton();
    }

    /// <summary>Offers the power-up for sale; true when the player has some after that.</summary>
    async Task<bool> Buy()
    {
        var machine = FSM_Match3.FSM;
        var state = machine.CurrentState;
        if (state?.Name is not (Match3States.Match3Pregame or Match3States.RestartLevel)) return false;
        EventManager.Fire(this, new PregamePowerupBuyPopupEvent());
        machine.ChangeState(Match3States.PurchaseBooster, BoosterID);
        await machine.WaitEnterStateAsync(state);
        return Api.GetBoosterCount(BoosterID) > 0;
    }

    void ShowTimeLeft(TimeSpan left)
    {
        if (shownSeconds == (long)left.TotalSeconds) return;
        shownSeconds = (long)left.TotalSeconds;
        GetBtnContainer(ContainerType.Unlimited)?.CountLabel?.Set("Value", [TimeSpan.FromSeconds(shownSeconds).ToString("g", CultureInfo.InvariantCulture)]);
    }
}
