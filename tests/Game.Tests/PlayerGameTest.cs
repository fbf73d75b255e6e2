using Lumavale.Backend;
using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.Outside.Embedded;
using Lumavale.Services;
using Lumavale.Tutorial;
using Lumavale.UI;

namespace Lumavale.Tests;

/// <summary>
/// The whole game with its backend, on data of its own. <see cref="Start"/> plays as a new or a prepared player, <see cref="Restart"/> ends the
/// game wherever it is and starts it on the same data. Clock and faults are those of <see cref="Outside.OutsideWorld"/>.
/// </summary>
public abstract class PlayerGameTest : GameTest
{
    /// <summary>When the events run in tests, whatever their days in the game are by now: the weekly schedules of each, in their order.</summary>
    static readonly Dictionary<string, (string Start, string End)[]> eventDays = new()
    {
        ["cascade"] = [("2024-08-05", "2024-08-07"), ("2024-08-10", "2024-08-12")],
        ["duel"] = [("2024-08-06", "2024-08-07"), ("2024-08-11", "2024-08-12")],
        ["lottery"] = [("2024-08-07", "2024-08-10")],
        ["offer"] = [("2024-08-09", "2024-08-10")],
        ["party"] = [("2024-08-05", "2024-08-06"), ("2024-08-10", "2024-08-11")],
        ["race"] = [("2024-08-07", "2024-08-09")],
    };

    /// <summary>And those that come once a year.</summary>
    static readonly Dictionary<string, (string Start, string End)[]> eventSeasons = new()
    {
        ["offer"] = [("2026-02-13", "2026-02-14"), ("2026-10-30", "2026-10-31"), ("2026-11-27", "2026-11-28")],
        ["race"] = [("2026-12-23", "2026-12-25")],
    };

    /// <summary>The coins that events pay in tests, whatever they pay in the game by now, in the order in which their classes hold them.</summary>
    static readonly Dictionary<string, int[]> eventCoins = new()
    {
        ["cascade"] = [100, 150, 200, 150, 250, 350, 100, 150, 200, 150, 250, 350],
        ["duel"] = [400],
        ["lottery"] = [3000],
        ["offer"] = [100, 2400, 6500],
        ["race"] = [1000, 500, 250],
        ["rush"] = [300, 300, 300, 300, 300, 300, 300, 1500, 1000, 500, 4000, 2500, 1500],
    };

    static Type? runningEvents;
    static SynchronizationContext? engineContext;

    protected PlayerGameTest(bool hasAgreed = true)
    {
        runningEvents = null;
        Situation = () => $"; open are {OpenPanels}";
        OpenContentOfGame();
        IsAskedForOpinions = IsTaught = HasCalendarOfGame = false;
        if (hasAgreed) QVAnalyticsService.AgreeInAdvance();
        engineContext = SynchronizationContext.Current;
    }

    /// <summary>Off, the hub offers no survey and asks for no rating, at whichever level.</summary>
    protected static bool IsAskedForOpinions { get; set; }

    /// <summary>Off, no tutorial starts, and a player with a level has done all of it.</summary>
    protected static bool IsTaught { get; set; }

    /// <summary>On, events run on the days that the game gives them.</summary>
    protected static bool HasCalendarOfGame { get; set; }

    /// <summary>The signed-in player, as the game knows them.</summary>
    protected static User Player => ServerService.User;

    /// <summary>Title data and catalogue can be changed before a start; each start begins with the authored ones.</summary>
    protected static Title Title => EmbeddedBackend.Current!.Title;

    /// <summary>Starts the game, and steps until all services run.</summary>
    /// <param name="prepare">Anything else: <c>player => player.Inventory.Give("booster_hammer", 3)</c>.</param>
    protected static void Start(int? level = null, int? coins = null, Action<PlayerState>? prepare = null)
    {
        if (level != null) Prepare(player => player.Core.Level = level.Value);
        if (level != null && !IsTaught) Prepare(player => player.Core.CompletedFTUEs = FTUEService.AllCompleted);
        if (coins != null) Prepare(player => player.Inventory.SetBalance(VirtualCurrencyNames.Cash, coins.Value));
        if (prepare != null) Prepare(prepare);
        if (!IsAskedForOpinions)
        {
            Meta.AppReviewService.PlayerHasReviewedApp = true;
            Screens.Hub.SurveySettings.Instance.isEnabled = false;
        }
        OpenGame();
        StepUntilStarted();
        Service.TryGet<FTUEService>()?.ToggleFTUEEnabled(IsTaught);
    }

    protected static void OpenContentOfGame()
    {
        ContentFolders.Open();
        ApplyKnownAmounts();
    }

    /// <summary>Prices and prizes are as tests know them, until the engine stops.</summary>
    static void ApplyKnownAmounts()
    {
        KnownPrices.Apply();
        var garden = Assets.Load<SceneObject>("venues/rose-garden/venue");
        garden.Get<Meta.EnvironmentScene>()!.Coins = 500;
        foreach (var task in garden.GetAllBelow<Meta.DecorationItem>(includeInactive: true)) task.TaskStarCost = task.TaskId < 9 ? 1 : 2;
        var settings = Assets.Load<LevelFlow.BaseMatch3Settings>("match3/settings");
        settings.LifeRechargeCost = 900;
        foreach (var (row, cost) in settings.ContinueSettings.Zip([1200, 1800, 2400])) row.ContinueCost = cost;
        foreach (var booster in settings.BoosterSettings) booster.Cost = KnownPrices.Of(booster.BoosterId + "3") / 3;
        if (runningEvents == null) return;
        foreach (var each in Events.QVRealtimeEventService.AuthoredEvents)
            if (eventCoins.TryGetValue(each.Key.Split('/')[1], out int[]? coins))
                foreach (var (reward, amount) in RewardsOf(each).Where(reward => reward.ItemID == VirtualCurrencyNames.Cash).Zip(coins)) reward.Amount = amount;
    }

    static IEnumerable<Reward> RewardsOf(object? part) => part switch
    {
        Reward reward => [reward],
        string => [],
        System.Collections.IEnumerable list => list.Cast<object?>().SelectMany(RewardsOf),
        { } other when other.GetType() is { IsValueType: false, Namespace: "Lumavale.Events" or "Lumavale.Backend" } type => TypeTable.Members(type).SelectMany(member => RewardsOf(member.Get(other))),
        _ => [],
    };

    static void MoveToKnownDays(Events.BaseRealtimeEvent liveEvent)
    {
        if (TypeTable.FindMember(liveEvent.GetType(), "EventSchedules")?.Get(liveEvent) is not IEnumerable<Events.EventSchedule> schedules) return;
        foreach (var (table, isSeason) in new[] { (eventDays, false), (eventSeasons, true) })
        {
            var known = table.GetValueOrDefault(liveEvent.Key.Split('/')[1], []);
            foreach (var (schedule, (start, end)) in schedules.Where(schedule => (schedule.RepeatMultiplier > 1) == isSeason).Zip(known))
                (schedule.Start, schedule.End) = (start, end);
        }
    }

    /// <summary>Begins the start, and takes no step.</summary>
    protected static void OpenGame()
    {
        // xunit waits for all that is posted through its own context: for ever, when the test ends while the game fetches something in the background.
        if (SynchronizationContext.Current is Xunit.Sdk.AsyncTestSyncContext) SynchronizationContext.SetSynchronizationContext(engineContext);
        foreach (var each in Events.QVRealtimeEventService.AuthoredEvents)
        {
            each.EventEnabled = runningEvents?.IsInstanceOfType(each) == true;
            if (!HasCalendarOfGame) MoveToKnownDays(each);
        }
        GameStart.Open();
    }

    /// <summary>Lets this timed event run from the next start on, or all of them if given their base class. Without this call none runs.</summary>
    /// <returns>The event as it is authored, to be tuned for the next start.</returns>
    protected static T RunOnly<T>(DateTime? day = null) where T : Events.BaseRealtimeEvent
    {
        if (day != null) Outside.OutsideWorld.UtcNow = day.Value;
        runningEvents = typeof(T);
        ApplyKnownAmounts();
        return Events.QVRealtimeEventService.AuthoredEvents.OfType<T>().First();
    }

    /// <summary>Ends the game, and makes the engine ready for the next start. Whatever is under way gets no answer.</summary>
    protected static void Stop()
    {
        FrameLoop.Stop();
        FrameLoop.Start();
        ApplyKnownAmounts();
    }

    protected static void Restart()
    {
        Stop();
        Start();
    }

    /// <summary>Changes the device's player on the backend; the game learns of it at its next login.</summary>
    protected static void Prepare(Action<PlayerState> change) => EmbeddedBackend.Current!.EditDevicePlayer(change);

    /// <summary>What the backend holds of the device's player.</summary>
    protected static T Stored<T>(Func<PlayerState, T> read) => EmbeddedBackend.Current!.EditDevicePlayer(read);

    /// <summary>
    /// Signs in to an account on this machine; false when nothing came of it. The first account is tied to the device's player, each further
    /// one has a player of its own.
    /// </summary>
    /// <param name="name">None closes the dialog.</param>
    /// <param name="answer">The button to press when the account leads to another player.</param>
    protected static bool SignIn(string? name, string answer = "Switch")
    {
        var signIn = Service.Get<ServerService>().LoginAndLinkWithFacebook();
        var dialog = (PNL_LocalSignIn)StepUntilOpen(PNL_LocalSignIn.Id);
        Assert.Equal((false, true), (dialog.SignInButton.Interactable, dialog.NameField.HasFocus));
        dialog.NameField.Text = name ?? "";
        if (name == null) dialog.UI_ClosePopup_Cancel();
        else dialog.SignInButton.OnClick.Invoke();
        StepUntil(() => signIn.IsCompleted || IsOpen(UIPopupIds.PopupFacebookLoginWarning));
        if (!signIn.IsCompleted) StepUntilOpen(UIPopupIds.PopupFacebookLoginWarning).Object.FindDeep(answer)!.Get<UIButton>()!.OnClick.Invoke();
        return StepUntil(signIn);
    }

    /// <summary>As the game does once a day, wherever the player is.</summary>
    protected static void RenewLogin()
    {
        ServerService.Server.Authentication.ForceLoginTokenExpiry();
        StepUntil(((PlayFabServerAdapter)ServerService.Server).VerifyLoggedIn());
    }

    protected static void StepUntilStarted() => StepUntil(() => GameFrameworkBootstrapper.FrameworkInitialised);

    protected static void StepUntil(Func<bool> condition, int mostFrames = 10_000) => StepUntil(Wait.Until(condition).AsTask(), mostFrames);

    protected static string OpenPanels => string.Join(", ", Service.TryGet<UIPanelService>()?.ActivePanels ?? []);

    protected static bool IsOpen(PanelID panel) => Service.TryGet<UIPanelService>()?.ActivePanels.Contains(panel) == true;

    /// <summary>Steps until the panel is open and has come to rest.</summary>
    protected static UIPanel StepUntilOpen(PanelID panel)
    {
        StepUntil(() => IsOpen(panel));
        Step(45);
        return Service.Get<UIPanelService>().GetPanel(panel);
    }
}
