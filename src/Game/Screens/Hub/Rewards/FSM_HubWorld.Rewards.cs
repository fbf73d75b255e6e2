using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Screens.Hub;

/// <summary>The presentation of prizes, the gift of the first short goal, and the popup of a new booster.</summary>
public static partial class FSM_HubWorld
{
    /// <summary>The player's coins, less those in prizes that are still to be shown and those that a continue will take.</summary>
    public static int CoinsHome
    {
        get
        {
            int coinsInPrizes = memory.prizes.Where(each => each.Claim.IsCompletedSuccessfully).Sum(each => each.Prize.Coins);
            return Math.Max(0, ServerService.User.Currency.Coins - memory.coinsKept.Sum(count => count()) - coinsInPrizes);
        }
    }

    /// <summary>Adds a function that counts coins which <see cref="CoinsHome"/> leaves out.</summary>
    public static void KeepCoins(Func<int> count) => memory.coinsKept.Add(count);

    [FSMContructor]
    static void ConstructRewards(StateMachineConstructor root)
    {
        AddState(HubStates.ShortGoalsGift, _ => State_ShortGoalsGiftPanel_OnEnter(), () => uiPanelService.Hide(UIPanelIds.GiftBoxShortGoals));
        AddPopupStep(HubPopupStep.BoosterUnlocked, ShowUnlockedBooster);
        KeepCoins(() => Service.Get<GameSpecificMatch3Service>().PromisedCoins);
    }

    /// <summary>
    /// Shows a prize over the main menu, as soon as the player is there, no reward is flying and the claim has succeeded. Until the player has taken
    /// it, the hub shows no other popup, its bars take no input, and no change of screens hides the prize. Several prizes follow one another.
    /// </summary>
    /// <param name="state">A state in which the prize may be shown, besides the main menu.</param>
    /// <returns>False when the claim has failed, of which the player was told, or when another player has signed in meanwhile.</returns>
    public static async Task<bool> PresentPrize<TPopup>(TPopup prize, Task claim, string state = HubStates.MainMenu) where TPopup : UIPanel, IPrizePopup
    {
        var player = ServerService.User;
        var isOver = new TaskCompletionSource();
        AddToWaitQueue(isOver.Task);
        memory.prizes.Add((prize, claim));
        HoldCoinsFor(claim).Forget(nameof(PresentPrize));
        try
        {
            await Wait.Until(() => IsPlayerThere() && IsScreenFree());
            return player == ServerService.User && await PresentNow(prize, claim);
        }
        finally
        {
            memory.prizes.Remove((prize, claim));
            isOver.SetResult();
        }

        bool IsPlayerThere() => InMainMenu || (InHub && FSM.IsInState(state));
        static bool IsScreenFree() => memory.shownPrize == null && !IsRewardFlying && !HubWorldFlyouts.AreUnderWay;
    }

    /// <summary>
    /// Holds the coin counter until the claim has ended. If the claim's first answer is lost, the coins arrive before the game knows that it has
    /// succeeded.
    /// </summary>
    public static async Task HoldCoinsFor(Task claim)
    {
        using var counters = PNL_Currency.HoldCounters(lives: false);
        await Task.WhenAny(claim);
    }

    /// <summary>Waits for a claim while the screen is blocked. Returns false when it has failed; the player was told then.</summary>
    /// <param name="says">The id of the text that tells of a failure. The usual one says that the prize will come later.</param>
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
            // From now on the prize's coins count as home.
            memory.prizes.Remove((prize, claim));
            PNL_Currency.SetCurrencyAmount(PNL_Currency.Coins, prize.CoinsBefore);
            // A message about an error cancels all popups that wait for their turn. This one tries again.
            while (await prize.ShowPopupAsync().OrCancelled()) await Wait.NextFrame();
            return true;
        }
        finally
        {
            memory.shownPrize = null;
            prize.ignoreAutoHide = false;
            // Gives the next prize a frame to take over the counters and the bars before they are freed.
            await Wait.NextFrame();
            if (InMainMenu) MainMenuPanel.RefreshWidgets();
            EndPopupRun();
        }
    }

    static void State_ShortGoalsGiftPanel_OnEnter()
    {
        // The backend has given these with the won level.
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
        /// <summary>The prizes that wait for their turn. <see cref="CoinsHome"/> leaves out their coins.</summary>
        public readonly List<(IPrizePopup Prize, Task Claim)> prizes = [];
        public UIPanel? shownPrize;
        public readonly List<Func<int>> coinsKept = [];
    }
}
