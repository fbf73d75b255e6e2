/*
 * Runs the start of the framework from an authored first scene to initialised services and a
 * running state machine, then tests parts of it alone. AuthorGame supplies the templates, and Gate
 * can make the start fail a set number of times. The settings name services and FSM classes by
 * strings, so renaming one of the nested classes here means changing those strings too. Time
 * passes only through Step, which lets a test play through half a minute of waiting.
 */
using Lumavale.Tests;

namespace Lumavale.Framework;

public class GameStartTests : GameTest
{
    /// <summary>Fails as often as it is told to.</summary>
    sealed class Gate : IServiceStandard
    {
        /// <summary>
        /// Static because the framework creates the service and the test has no instance to set up
        /// beforehand. It outlives a test, so a test that loads Gate sets it first. With 1, the
        /// first call throws and leaves 0, and the second passes and leaves -1.
        /// </summary>
        public static int Failures;

        public void InitEssentials()
        {
            if (Failures-- > 0) throw new IOException("The gate is shut");
        }

        public void InitFinal() { }
    }

    /// <summary>
    /// The pieces find each other by name: the Loader in the first scene names the framework
    /// template, whose bootstrapper names the settings, which in turn name Gate and FSM_Framework.
    /// </summary>
    void AuthorGame() => Author(
        ("framework/first-scene", """<Object><Object Name="Startup"><GameStartup/></Object><Object Name="Loader"><GameFrameworkLoader GameFrameworkTemplate="framework/framework"/></Object></Object>"""),
        ("framework/framework", """<Object Name="Framework"><GameFrameworkBootstrapper GameSettings="framework/settings"/></Object>"""),
        ("framework/settings", """<GameSettings ServiceTypes="Gate" FSMConstructTypes="FSM_Framework"/>"""),
        ("framework/version", "<CurrentBundleVersion/>"),
        ("framework/names", """<NamesList Names="Ada, Ben"/>"""));

    [Fact]
    public void The_first_scene_brings_everything_to_life()
    {
        AuthorGame();
        Gate.Failures = 0;
        GameStart.Open();
        int complete = 0;
        // Registered before the first Step, as the event comes while the frames run.
        EventManager.Listen<GameStartupCompleteEvent>(() => complete++);
        Step(20);
        Assert.True(GameFrameworkBootstrapper.FrameworkInitialised);
        Assert.Equal((1, "Loading"), (complete, GameFSM.FSM.CurrentStatePath));
        Assert.NotNull(Service.Get<Gate>());
        Assert.Null(Scenes.FindActive("Loader"));
    }

    [Fact]
    public void A_failed_start_is_reported_and_can_be_tried_again()
    {
        AuthorGame();
        Gate.Failures = 1;
        GameStart.Open();
        Exception? failure = null;
        GameFrameworkBootstrapper.StartFailed += error => failure = error;
        Step(20);
        Assert.Equal("The gate is shut", failure?.Message);
        Assert.False(GameFrameworkBootstrapper.FrameworkInitialised);
        TakeErrors();

        // The failed attempt has used up the one failure, so Gate lets this start pass.
        GameStart.Restart();
        Step(20);
        Assert.True(GameFrameworkBootstrapper.FrameworkInitialised);
        // Restarting must replace the first scene. A second copy beside the old one would give two
        // roots with a GameStartup.
        Assert.Single(Scenes.Roots, root => root.GetBelow<GameStartup>() != null);
    }

    sealed class Sleeper : IServiceAsync
    {
        /// <summary>
        /// Nobody keeps the completion source, so nothing can ever complete this task.
        /// </summary>
        public Task InitEssentials() => new TaskCompletionSource().Task;
        public Task InitFinal() => Task.CompletedTask;
    }

    [Fact]
    public void A_service_that_never_ends_its_start_is_named()
    {
        var warnings = new List<string>();
        void Hear(LogLine line)
        {
            if (line.Kind == LogKind.Warning) warnings.Add(line.Text);
        }
        EngineLog.Written += Hear;
        new SceneObject("Startup").Add<GameStartup>();
        // Not awaited, because this start never ends.
        new ServiceProvider(new GameSettings { ServiceTypes = [nameof(Sleeper)] }).InitServicesAsync().Forget();
        // Warnings come after 30 seconds, and then every 5.
        Step(29 * 4, .25f);
        // 116 steps of a quarter of a second make 29 seconds, one short of the first warning.
        Assert.Empty(warnings);
        Step(8 * 4, .25f);
        EngineLog.Written -= Hear;
        // 32 more steps bring the time to 37 seconds, past the warnings at 30 and 35 but before
        // the one at 40.
        Assert.Equal(Enumerable.Repeat("Service possible softlock -> Service Initialization: Sleeper", 2), warnings);
    }

    static class FSM_Two
    {
        /// <summary>
        /// The order 5 puts this method behind those with the default order, although it is
        /// declared first.
        /// </summary>
        [FSMContructor(5)]
        static void Last(StateMachineConstructor fsm) => fsm.AddState(new State("Two")).SetStartState("Two");
        [FSMContructor]
        static void First(StateMachineConstructor fsm) => fsm.AddState(new State("First")).AddTransition("First", "One", () => true);
    }

    static class FSM_One
    {
        [FSMContructor]
        static void Add(StateMachineConstructor fsm) => fsm.AddState(new State("One")).SetStartState("One");
    }

    static class FSM_Wrong
    {
        [FSMContructor]
        static void Add(StateMachine fsm) => _ = fsm;
    }

    [Fact]
    public void Features_add_their_states_in_order_and_may_name_each_others()
    {
        var machine = GameFrameworkBootstrapper.ConstructFSM(new GameSettings { FSMConstructTypes = ["FSM_Two", "FSM_One"] }).Construct("Root");
        // Methods of the same order are sorted by class name.
        Assert.Equal(["One", "First", "Two"], machine.States.Select(state => state.Name));
        // Both classes set a start state. The last call wins, and that is the method with order 5.
        Assert.Equal("Two", machine.StartState?.Name);
        Assert.Equal(
            "FSM Constructor method Add on FSM_Wrong must have a single parameter taking a StateMachineConstructor object",
            Assert.Throws<InvalidOperationException>(() => GameFrameworkBootstrapper.ConstructFSM(new GameSettings { FSMConstructTypes = ["FSM_Wrong"] })).Message);
    }
}
