using Lumavale.Engine;
using Lumavale.Framework;

namespace Lumavale;

/// <summary>Leads from the start to the town square.</summary>
static class FSM_Square
{
    [FSMContructor]
    static void Construct(StateMachineConstructor fsm) => fsm
        .AddState(new State("Square", (_, _) => Scenes.Load(Assets.Load<SceneObject>("scenes/square"))))
        .AddTransition("Loading", "Square", () => GameFrameworkBootstrapper.FrameworkInitialised, name: "Game Loaded");
}
