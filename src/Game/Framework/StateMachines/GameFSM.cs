namespace Lumavale.Framework;

/// <summary>Where the whole game finds its root state machine.</summary>
public static class GameFSM
{
    static StateMachine? fsm;

    public static bool FSMReady => fsm != null;

    public static StateMachine FSM => fsm ?? throw new InvalidOperationException("Game FSM has not been initialised");

    public static void SetGameFSM(StateMachine machine) => fsm = machine;

    [BeforeFirstScene]
    static void Init() => fsm = null;
}
