using Lumavale.Engine;
using Lumavale.Framework;

namespace Lumavale;

/// <summary>Leads from the start to the town square, and from there to the levels and back.</summary>
static class FSM_Square
{
    [FSMContructor]
    static void Construct(StateMachineConstructor fsm) => fsm
        .AddState(new State("HubWorld", (_, _) => Scenes.Load(Assets.Load<SceneObject>("scenes/square"))))
        .AddTransition("Loading", "HubWorld", () => GameFrameworkBootstrapper.FrameworkInitialised, name: "Game Loaded")
        .AddTransition("HubWorld", "Match3")
        .AddTransition("Match3", "HubWorld");
}
