using Lumavale.LevelFlow;
using Lumavale.Screens.Hub;
using Lumavale.Screens.Level;

namespace Lumavale.Events;

/// <summary>
/// The party quest's screens: a state machine beside the hub's, from the invitation over the guests' arrival and the lake to the prize. It keeps the
/// last result of a stage until the lake has played it; while a result waits, the hub leads the player here at once.
/// </summary>
public static class FSM_PartyQuest
{
    public const string Initial = "PartyQuestInitialState", Promo = "PartyQuestPromoState", Start = "PartyQuestStartState";
    public const string Contest = "PartyQuestContestState", Rewards = "PartyQuestRewardsState";

    const string Name = "PartyQuest", Hub = "HubWorld";

    static IPartyQuestStatus? partyQuestStatus;
    /// <summary>The player's coins of a won prize, granted or not, until the lake is left.</summary>
    static int prizeCoins;
    /// <summary>True when a loss has been shown, and the time until the next try must still be told.</summary>
    static bool showPartyQuestCooldownPrompt;

    public static StateMachine FSM { get; private set; } = null!;

    public static bool AwaitingAnimation => partyQuestStatus != null;

    static UIPanelService Panels => UIPanel.UIPanelService;

    static PartyQuestScriptable? Quest => RealtimeEventService.Find<PartyQuestScriptable>();

    public static void Enter() => GameFSM.FSM.ChangeState(Name);

    public static void Leave()
    {
        if (GameFSM.FSM.IsInState(FSM)) GameFSM.FSM.ChangeState(Hub);
    }

    /// <summary>
    /// Leaves the lake for the hub. After a loss the popup about the pause comes first, still over the lake, so that the hub doesn't flash up in between.
    /// </summary>
    public static void LeaveContest()
    {
        if (!GameFSM.FSM.IsInState(FSM) || !FSM.IsInState(Contest)) return;
        bool tellsPause = showPartyQuestCooldownPrompt && Quest is { PlayerEventData.EventIsActive: true, HasActiveSchedule: true };
        showPartyQuestCooldownPrompt = false;
        if (tellsPause) FSM.ChangeState(Promo);
        else Leave();
    }

    /// <summary>Hands over the waiting result; null when there is none.</summary>
    public static IPartyQuestStatus? TakeResult()
    {
        var result = partyQuestStatus;
        partyQuestStatus = null;
        showPartyQuestCooldownPrompt |= result is PartyQuestStageLost;
        return result;
    }

    public static bool AttemptShowResult() => AwaitingAnimation && TryEnter();

    [BeforeFirstScene]
    static void Init()
    {
        FSM = new(Name, onExit: _ => LeaveLake());
        ForgetResult();
    }

    static void ForgetResult()
    {
        partyQuestStatus = null;
        showPartyQuestCooldownPrompt = false;
        prizeCoins = 0;
    }

    [FSMContructor]
    static void ConstructHubWorldFSM(StateMachineConstructor root)
    {
        root.AddState(FSM).AddTransition(Hub, Name).AddTransition(Name, Hub);
        FSM.AddState(new State(Initial, (_, _) =>
        {
            bool hasContest = AwaitingAnimation || Quest?.EventState == PartyQuestEventState.InCompetition;
            FSM.ChangeState(hasContest ? Contest : Promo);
        }));
        AddState(Promo, UIPanelIds.PartyQuestPromo, showsLake: false);
        AddState(Start, UIPanelIds.PartyQuestStartPopup, showsLake: true);
        AddState(Contest, UIPanelIds.PartyQuestContest, showsLake: true, music: "PartyQuestContest");
        AddState(Rewards, UIPanelIds.PartyQuestRewardPopup, showsLake: true);
        FSM.AddTransition(Initial, Promo).AddTransition(Initial, Contest).AddTransition(Promo, Start).AddTransition(Start, Contest)
            .AddTransition(Contest, Rewards).AddTransition(Contest, Promo);
        FSM.SetStartState(Initial);

        FSM_Match3.EventBackground = () => Quest?.EventState == PartyQuestEventState.InCompetition ? Assets.Load<Picture>("events/party/art/background") : null;
        EventManager.Listen<PartyQuestPlayerChanged>(ForgetResult);
        EventManager.Listen<PartyQuestStageCompleted>((_, won) =>
        {
            partyQuestStatus = won;
            prizeCoins = won.ClaimedReward ? won.FinalCoinsReward : 0;
            PNL_Currency.Refresh();
        });
        FSM_HubWorld.KeepCoins(() => Quest?.TypedPlayerEventData.ClaimedReward == true ? prizeCoins : 0);
        EventManager.Listen<PartyQuestStageLost>((_, lost) => partyQuestStatus = lost);
        EventManager.Listen<WellDoneScreenDisappearEvent>(() =>
        {
            if (partyQuestStatus is { } result) ShowLake().ShowStage(result.PreviousStage);
        });
        EventManager.Listen(PartyQuestScriptable.RefreshedEvent, _ =>
        {
            if (AwaitingAnimation) FSM_HubWorld.RefreshHubWorldPopups().Forget(Name);
        });
        FSM_HubWorld.AddPopupStep(HubPopupStep.PartyQuestResult, AttemptShowResult);
        FSM_HubWorld.AddPopupStep(HubPopupStep.PartyQuestTimeOut, AttemptShowResult);
        FSM_HubWorld.AddPopupStep(HubPopupStep.PartyQuestPromo, run => Task.FromResult(AttemptShowPartyQuestPromo(run)));
    }

    /// <summary>Adds a state that shows a panel. If that fails, the player comes back to the hub, and a waiting result is dropped, or the hub would lead here again.</summary>
    static void AddState(string name, PanelID panel, bool showsLake, string music = "Hub") => FSM.AddState(new State(name, (_, _) =>
    {
        try
        {
            if (showsLake) ShowLake();
            Service.TryGet<AudioService>()?.UpdateMusicGameState(music);
            Panels.Show(panel);
        }
        catch (Exception error)
        {
            partyQuestStatus = null;
            Leave();
            FSM_HubWorld.TellFailure(error, name).Forget(name);
        }
    }, onExit: _ => Hide(panel)));

    static PartyQuestEnvironment ShowLake()
    {
        if (!Panels.ActivePanels.Contains(PartyQuestEnvironment.Id)) Panels.Show(PartyQuestEnvironment.Id);
        return PartyQuestEnvironment.Instance;
    }

    static void LeaveLake()
    {
        prizeCoins = 0;
        Hide(PartyQuestEnvironment.Id);
    }

    /// <summary>When the game ends there is nothing to hide.</summary>
    static void Hide(PanelID panel)
    {
        if (GameFrameworkBootstrapper.Instance.Exists() && Panels.ActivePanels.Contains(panel)) Panels.Hide(panel);
    }

    static bool AttemptShowPartyQuestPromo(HubPopupRun run)
    {
        if (!FSM_HubWorld.FromMatch3 || Quest is not { IsUnlocked: true, EventState: PartyQuestEventState.NotStarted }) return false;
        // A cascade that has just begun has this visit to the hub for itself.
        if (run.NewCascadeEvent && RealtimeEventService.Find<CascadeEventScriptable>() is { PlayerEventData.EventIsActive: true }) return true;
        FSM_HubWorld.FromMatch3 = false;
        return TryEnter();
    }

    static bool TryEnter()
    {
        if (!FSM_HubWorld.InMainMenu) return false;
        Enter();
        return true;
    }
}
