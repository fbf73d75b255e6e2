using System.Text.Json.Nodes;
using Lumavale.Backend;
using Lumavale.Outside.Embedded;

namespace Lumavale.Tests;

public class GameStartTests : GameTest
{
    /// <summary>Fails as often as it is told to.</summary>
    sealed class Gate : IServiceStandard
    {
        public static int Failures;

        public void InitEssentials()
        {
            if (Failures-- > 0) throw new IOException("The gate is shut");
        }

        public void InitFinal() { }
    }

    void AuthorGame(string part = """<ServiceSettings ServiceTypes="Latch"/>""", string feature = "<ServiceSettings/>") => Author(
        ("framework/first-scene", "<Object/>"),
        ("framework/framework", "<Object/>"),
        ("framework/settings", """<GameSettings ServiceTypes="Gate" FSMConstructTypes="FSM_Framework" NeededParts="services/part"/>"""),
        ("services/part", part),
        ("garden/services", feature),
        ("yard", """<Object><Yard Fence="#Fense"/></Object>"""),
        ("framework/version", "<CurrentBundleVersion/>"),
        ("framework/names", """<NamesList Names="Ada, Ben"/>"""));

    [Fact]
    public void The_first_scene_brings_everything_to_life()
    {
        AuthorGame();
        Gate.Failures = 0;
        GameStart.Open();
        int complete = 0;
        EventManager.Listen<GameStartupCompleteEvent>(() => complete++);
        Step(20);
        Assert.True(GameFrameworkBootstrapper.FrameworkInitialised);
        Assert.Equal((1, "Loading"), (complete, GameFSM.FSM.CurrentStatePath));
        Assert.NotNull(Service.Get<Gate>());
        Assert.NotNull(Camera.Main);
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

        GameStart.Restart();
        Step(20);
        Assert.True(GameFrameworkBootstrapper.FrameworkInitialised);
        Assert.Single(Scenes.Roots, root => root.GetBelow<GameStartup>() != null);
    }

    [Theory]
    [InlineData("""<ServiceSettings ServiceTypes="Door"/>""", "part.xml(1): ServiceTypes: There is no class \"Door\"")]
    [InlineData("<ServiceSettings/>", "part.xml(1): ServiceTypes: It must be filled")]
    [InlineData("""<ServiceSettings ServiceTypes="Latch" FSMConstructTypes="FSM_Two"/>""", "settings.xml(1): FSMConstructTypes: State machine does not contain state: One")]
    [InlineData("""<ServiceSettings Services="Gate"/>""", "part.xml(1): ServiceSettings has no field \"Services\"")]
    [InlineData("""<ServiceSettings ServiceTemplates="gate"/>""", "part.xml(1): ServiceTemplates: gate: There is no such template")]
    [InlineData("""<ServiceSettings ServiceTypes="Dog"/>""", "part.xml(1): ServiceTypes: There is no Yard, needed by Dog")]
    [InlineData("""<ServiceSettings ServiceTypes="Yard" ServiceTemplates="yard"/>""", "yard.xml(1): Fence: There is no object \"Fense\" in this file")]
    public void What_ends_a_start_is_the_slip_and_not_what_comes_of_it(string part, string told)
    {
        AuthorGame(part);
        Gate.Failures = 0;
        GameStart.Open();
        Exception? failure = null;
        GameFrameworkBootstrapper.StartFailed += error => failure = error;
        Step(20);
        Assert.EndsWith(told, Assert.IsType<ContentException>(failure).Message);
        TakeErrors();
    }

    [Fact]
    public void A_feature_whose_services_fail_is_left_out_and_what_is_named_twice_starts_once()
    {
        AuthorGame("""<ServiceSettings ServiceTypes="Doorbell"/>""", """
            <ServiceSettings
              ServiceTypes="Yard, Dog, Pond, Gate"
              ServiceTemplates="yard" FSMConstructTypes="FSM_One, FSM_One"/>
            """);
        Gate.Failures = 0;
        GameStart.Open();
        Step(20);
        Assert.True(GameFrameworkBootstrapper.FrameworkInitialised);
        Assert.Equal([typeof(Gate), typeof(Doorbell), typeof(Latch)], Service.GetAll<IService>().Select(service => service.GetType()));
        Assert.All<object?>([Service.TryGet<Yard>(), Service.TryGet<Dog>(), Service.TryGet<Pond>()], Assert.Null);
        var errors = TakeErrors();
        Assert.All(
            ["Yard could not start", "Dog can't start without Yard", "Pond could not start", "\"Gate\" is "],
            told => Assert.Single(errors, error => error.Contains("services.xml(2): ServiceTypes: " + told)));
        Assert.Single(errors, error => error.Contains("part.xml(1): ServiceTypes: Doorbell needs Latch, which no file names"));
        Assert.Single(errors, error => error.Contains("services.xml(3): FSMConstructTypes: \"FSM_One\" is "));
        Assert.Empty(WarningsWithin(40));
    }

    /// <summary>Without a row for its version the game would ask for an update.</summary>
    [Theory]
    [InlineData("Versions", "{}", "Versions2: It has no version")]
    [InlineData("Versions2", """{ "AppVersionRange": "0.0.1", "TitleDataVersionKey": "1" }""", "Versions2: It is no list in []")]
    [InlineData("Versions2", """[{ "AppVersionRange": "1.2-1.1", "TitleDataVersionKey": "1" }]""", "Versions2: AppVersionRange: \"1.2-1.1\" is neither ")]
    [InlineData("Versions2", """[{ "AppVersionRange": "1.2", "TitleDataVersionKey": "2" }]""", "Versions2: TitleDataVersionKey: There is no \"2_QVConfig\"")]
    public void A_spoilt_table_of_versions_is_told_with_its_place_and_all_are_served(string key, string table, string told)
    {
        Author(("backend/title/data", $"""
            <TitleContent><StartingBalances><Item Key="CN">1</Item><Item Key="ST">1</Item></StartingBalances>
              <Data><Item Key="1_QVConfig">{"{}"}</Item><Item Key="{key}">{table}</Item></Data>
            </TitleContent>
            """));
        string versions = Title.Load().Data[Title.VersionsKey];
        Assert.Equal("1", PlayFabVersionLookup.Choose(JsonNode.Parse(versions), "0.0.1").TitleDataVersion);
        Assert.Contains(TakeErrors(), error => error.Contains("data.xml(2): Data: " + told));
    }

    sealed class Latch : IService;

    [DependsOn(typeof(Latch))]
    sealed class Doorbell : IService;

    sealed class Yard : Component, IServiceStandard
    {
        public SceneObject? Fence { get; set; }
        public void InitEssentials() => Fence!.SetActive(true);
        public void InitFinal() { }
    }

    [DependsOn(typeof(Yard))]
    sealed class Dog : IService;

    sealed class Pond : IServiceStandard
    {
        public void InitEssentials() => Service.Get<Pond>();
        public void InitFinal() => throw new IOException("The pond is dry");
    }

    sealed class Sleeper : IServiceAsync
    {
        public Task InitEssentials() => new TaskCompletionSource().Task;
        public Task InitFinal() => Task.CompletedTask;
    }

    [Fact]
    public void A_service_that_never_ends_its_start_is_named()
    {
        new SceneObject("Startup").Add<GameStartup>();
        new ServiceProvider(new GameSettings { ServiceTypes = [nameof(Sleeper)] }).InitServicesAsync().Forget();
        Assert.Empty(WarningsWithin(29));
        Assert.Equal(Enumerable.Repeat("Service possible softlock -> Service Initialization: Sleeper", 2), WarningsWithin(8));
    }

    List<string> WarningsWithin(int seconds)
    {
        var warnings = new List<string>();
        EngineLog.Written += Hear;
        Step(seconds * 4, .25f);
        EngineLog.Written -= Hear;
        return warnings;

        void Hear(LogLine line)
        {
            if (line.Kind == LogKind.Warning) warnings.Add(line.Text);
        }
    }

    static class FSM_Two
    {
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
        Assert.Equal(["One", "First", "Two"], machine.States.Select(state => state.Name));
        Assert.Equal("Two", machine.StartState?.Name);
        Assert.Equal(
            "FSM Constructor method Add on FSM_Wrong must have a single parameter taking a StateMachineConstructor object",
            Assert.Throws<InvalidOperationException>(() => GameFrameworkBootstrapper.ConstructFSM(new GameSettings { FSMConstructTypes = ["FSM_Wrong"] })).Message);
    }
}
