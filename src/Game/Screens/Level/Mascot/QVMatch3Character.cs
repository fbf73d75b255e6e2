using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Screens.Level;

/// <summary>
/// Tilda beside the board. She looks around, cheers at a good move, worries when few moves are left, and reacts when the level is won or lost.
/// </summary>
public sealed class QVMatch3Character : Component
{
    const int WorryingTurns = 3;

    static readonly int idle = Animator.Hash("Idle Straight"), worried = Animator.Hash("Idle Straight_W");
    static readonly string[] breaks = ["Breakout Left", "Idle Down", "Breakout Right"];

    float randomAnimCountdown;
    bool ranWin;

    [NeedsAnimator(Parameters =
    [
        "Idle Straight", "Idle Straight_W", "Breakout Left", "Idle Down", "Breakout Right",
        "Cheer", "Win_M3", "Lose_M3", "reset", "Win",
    ])]
    public required Animator Anim { get; set; }

    /// <summary>True on the screen after a won level, where she only celebrates.</summary>
    public bool IsEor { get; set; }

    /// <summary>Shortest and longest time between two looks around, and the additional time before the first one, in seconds.</summary>
    public float RandomAnimMinTime = 2, RandomAnimMaxTime = 10, IntroRandomAnimDelay = 5;

    static BoardController? Board => Service.TryGet<Match3Service>()?.BoardController;

    public void Cheer() => Anim.SetTrigger("Cheer");

    /// <summary>Celebrates, but only once in a level.</summary>
    public void Win()
    {
        if (ranWin) return;
        ranWin = true;
        React("Win_M3");
    }

    /// <summary>Prepares her for a new level.</summary>
    public void Begin()
    {
        Anim.Rebind();
        ranWin = false;
        Anim.SetBool(IsEor ? Animator.Hash("Win") : idle, true);
        randomAnimCountdown = Chance.Range(RandomAnimMinTime, RandomAnimMaxTime) + IntroRandomAnimDelay;
    }

    protected override void OnEnable()
    {
        if (!IsEor) FSM_Match3.FSM.OnStateEntered += OnStateEntered;
        Begin();
    }

    protected override void OnDisable() => FSM_Match3.FSM.OnStateEntered -= OnStateEntered;

    protected override void OnUpdate()
    {
        if (IsEor || Board is not { } board) return;
        Anim.SetBool(worried, board.TurnsRemaining <= WorryingTurns && !ranWin);
        randomAnimCountdown -= Time.Delta;
        if (randomAnimCountdown > 0) return;
        Anim.SetTrigger(Chance.Pick(breaks));
        randomAnimCountdown = Chance.Range(RandomAnimMinTime, RandomAnimMaxTime);
    }

    void OnStateEntered(BaseState state)
    {
        // A lost round enters both states, one after the other.
        if (state.Name is not (Match3States.EndOfRound or Match3States.OutOfMoves) || Board is not { } board) return;
        if (board.AllGoalsComplete) Win();
        else React("Lose_M3");
    }

    void React(string trigger)
    {
        Anim.SetTrigger(trigger);
        Anim.SetBool(idle, true);
        Anim.SetTrigger("reset"); // leads on when the reaction has been played
    }
}
