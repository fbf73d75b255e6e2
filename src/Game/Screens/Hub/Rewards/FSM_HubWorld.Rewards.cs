using Lumavale.Backend;
using Lumavale.Match3;

namespace Lumavale.Screens.Hub;

/// <summary>The gift of the first short goal, and the popup of a new booster.</summary>
public static partial class FSM_HubWorld
{
    /// <summary>The player's, without those that are still to fly in from a prize.</summary>
    public static int CoinsHome => Math.Max(
        0, ServerService.User.Currency.Coins - memory.coinsKept.Sum(count => count()) - memory.prizes.Where(each => each.Claim.IsCompletedSuccessfully).Sum(each => each.Prize.Coins));

    /// <summary>Adds a count of coins that have come and are kept for a prize which is still to be presented.</summary>
    public static void KeepCoins(Func<int> count) => memory.coinsKept.Add(count);

    [FSMContructor]
    static void ConstructRewards(StateMachineConstructor root)
    {
        AddState(HubStates.ShortGoalsGift, _ => State_ShortGoalsGiftPanel_OnEnter(), () => uiPanelService.Hide(UIPanelIds.GiftBoxShortGoals));
        AddPopupStep(HubPopupStep.BoosterUnlocked, ShowUnlockedBooster);
    }

    /// <summary>
    /// Presents a prize over the main menu, as soon as the player is there, all has flown home, and its claim has brought it. Until the player has taken it the
    /// hub shows nothing else of its own, its bars take no input, and no change of screens puts the prize away. Of several, one follows the other.
    /// </summary>
    /// <param name="state">One that is there for the prize, and does as well.</param>
    /// <returns>False when there was nothing to present. The player has been told.</returns>
    public static async Task<bool> PresentPrize<TPopup>(TPopup prize, Task claim, string state = HubStates.MainMenu) where TPopup : UIPanel, IPrizePopup
    {
        var (player, isOver) = (ServerService.User, new TaskCompletionSource());
        AddToWaitQueue(isOver.Task);
        memory.prizes.Add((prize, claim));
        HoldCoinsFor(claim).Forget(nameof(PresentPrize));
        try
        {
            await Wait.Until(() => memory.shownPrize == null && (InMainMenu || InHub && FSM.IsInState(state)) && !IsRewardFlying && !HubWorldFlyouts.AreUnderWay);
            return player == ServerService.User && await PresentNow(prize, claim);
        }
        finally
        {
            memory.prizes.Remove((prize, claim));
            isOver.SetResult();
        }
    }

    /// <summary>When an answer is lost, the coins are here before the next attempt tells that they have come: until then the counter stands still.</summary>
    public static async Task HoldCoinsFor(Task claim)
    {
        using var counters = PNL_Currency.HoldCounters(lives: false);
        await Task.WhenAny(claim);
    }

    /// <summary>Waits, behind the blocker, for the backend's answer. False when the claim has brought nothing: the player has been told, and there is nothing to show.</summary>
    /// <param name="says">What the player is told then: as a rule, that it is kept and will come.</param>
    public static async Task<bool> HasCome(Task claim, string what, string says = "Gift_Late")
    {
        try { await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, claim); }
        catch (Exception error)
        {
            await TellFailure(error, what, says);
            return false;
        }
        return true;
    }

    static async Task<bool> PresentNow<TPopup>(TPopup prize, Task claim) where TPopup : UIPanel, IPrizePopup
    {
        using var counters = PNL_Currency.HoldCounters(lives: false);
        memory.popupRuns++;
        memory.shownPrize = prize;
        prize.ignoreAutoHide = true;
        try
        {
            SetPanelsInteractable(false);
            if (!await HasCome(claim, $"The claim of {prize}")) return false;
            prize.CoinsBefore = CoinsHome;
            memory.prizes.Remove((prize, claim));
            PNL_Currency.SetCurrencyAmount(PNL_Currency.Coins, prize.CoinsBefore);
            // A message about an error takes the turns of all popups that wait for theirs.
            while (await prize.ShowPopupAsync().OrCancelled()) await Wait.NextFrame();
            return true;
        }
        finally
        {
            memory.shownPrize = null;
            prize.ignoreAutoHide = false;
            // The next prize takes over before the counters and the bars are free.
            await Wait.NextFrame();
            if (InMainMenu) MainMenuPanel.RefreshWidgets();
            EndPopupRun();
        }
    }

    static void State_ShortGoalsGiftPanel_OnEnter()
    {
        string[] powerUps = [Match3BoosterService.BombBoosterId, Match3BoosterService.DiscoBombBoosterId, Match3BoosterService.RocketBoosterId];
        uiPanelService.GetPanel<PNL_GiftBoxOpen>(UIPanelIds.GiftBoxShortGoals).SetRewardData(new()
        {
            RewardSource = "Short Goals Powerups",
            Rewards = [.. powerUps.Select(id => new Reward { ItemID = id, Amount = 3, Type = RewardType.Item })],
        });
        uiPanelService.Show(UIPanelIds.GiftBoxShortGoals);
    }

    static async Task<bool> ShowUnlockedBooster(HubPopupRun run)
    {
        var popup = PNL_BoosterUnlocked.Instance;
        popup.AttemptShowPanel();
        while (!popup.IsPanelClosed) await Wait.NextFrame();
        return false;
    }

    partial class Memory
    {
        /// <summary>Those that wait for their turn: their coins may have come, and are not counted yet.</summary>
        public readonly List<(IPrizePopup Prize, Task Claim)> prizes = [];
        public UIPanel? shownPrize;
        public readonly List<Func<int>> coinsKept = [];
    }
}
