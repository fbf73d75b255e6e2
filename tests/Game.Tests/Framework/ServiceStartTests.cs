/*
 * Tests how ServiceProvider orders, injects and initialises the services that the settings name.
 * The provider creates the services itself, so they report to the static list told, as do the
 * handlers that the constructor attaches to the provider's events. InitServicesAsync moves on as
 * frames pass, so a test starts it, steps frames and then compares told with the expected order.
 * Larger dependency graphs come from classes generated at run time, the special cases from the
 * small nested classes.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Text.Json.Nodes;
using Lumavale.Tests;

namespace Lumavale.Framework;

public class ServiceStartTests : GameTest
{
    static readonly List<string> told = [];

    public ServiceStartTests()
    {
        // The list is static and xUnit creates an instance for each test, so lines of the previous
        // test would otherwise remain.
        told.Clear();
        // The test with sixty services splits this line at the blank to get name and frame, and
        // tells final steps by their first word, so the two formats belong together with it.
        ServiceProvider.OnServiceInitEssentialsStart += service => told.Add($"{service.GetType().Name} {Time.Frame}");
        ServiceProvider.OnServiceInitFinalStart += service => told.Add($"final {service.GetType().Name}");
    }

    static Task Start(params Type[] services) => Start(new GameSettings { ServiceTypes = [.. services.Select(type => type.Name)] });

    static Task Start(GameSettings settings) => new ServiceProvider(settings).InitServicesAsync();

    /// <summary>
    /// Steps frames until the start ends and returns the message of the exception it ended with. A
    /// start that succeeds fails the test.
    /// </summary>
    static string FailureOf(Task start) => Assert.ThrowsAny<Exception>(() => StepUntil(start)).Message;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Sixty_services_start_one_a_frame_and_after_all_that_they_depend_on(int seed)
    {
        var dependencies = MakeServices(60, new Random(seed));
        var start = Start([.. dependencies.Keys]);
        // The first service starts within the call itself, before a frame has passed.
        Assert.Single(told);
        StepUntil(start);

        var frames = told.Take(60).Select(line => line.Split(' ')).ToDictionary(words => words[0], words => int.Parse(words[1]));
        // Sixty different frame numbers mean that no two services started in the same frame.
        Assert.Equal(60, frames.Values.Distinct().Count());
        foreach (var (service, needed) in dependencies)
            Assert.All(needed, other => Assert.True(frames[other.Name] < frames[service.Name], $"{service.Name} did not wait for {other.Name}"));
        // No final step may begin before the essentials of all sixty have started.
        Assert.All(told.Skip(60), line => Assert.StartsWith("final", line));
        Assert.Equal(1, ServiceProvider.PercentServicesLoaded);
    }

    /// <summary>Makes service classes that depend on random ones of those with a lower number, and names them in random order.</summary>
    static Dictionary<Type, Type[]> MakeServices(int count, Random random)
    {
        // The theory runs several times in one process and services are named by class name, so
        // each run needs names of its own.
        string name = $"Services{Guid.NewGuid():N}";
        var assembly = AssemblyBuilder.DefineDynamicAssembly(new AssemblyName(name), AssemblyBuilderAccess.Run);
        // The attribute stores its types as names, which are resolved when it is read. The runtime
        // can't find an assembly that exists only in memory, so this handler supplies it.
        AppDomain.CurrentDomain.AssemblyResolve += (_, wanted) => wanted.Name.StartsWith(name) ? assembly : null;
        var module = assembly.DefineDynamicModule(name);
        var made = new Dictionary<Type, Type[]>();
        for (int i = 0; i < count; i++)
        {
            // Each earlier class is needed with a chance of one in eight. Choosing only from
            // earlier ones rules out cycles. ToArray fixes the choice, since a lazy query would
            // draw again for the attribute and for the result.
            var needed = made.Keys.Where(_ => random.Next(8) == 0).ToArray();
            var type = module.DefineType($"{name}_{i}", TypeAttributes.Public, typeof(object), [typeof(IService)]);
            type.SetCustomAttribute(new CustomAttributeBuilder(typeof(DependsOnAttribute).GetConstructors()[0], [needed]));
            made.Add(type.CreateType(), needed);
        }
        TypeTable.Register(assembly);
        // Shuffled, so that a provider which just followed the order of the settings would start
        // services before their dependencies.
        return made.OrderBy(_ => random.Next()).ToDictionary();
    }

    interface IClock : IService;

    sealed class Clock : IClock, IServiceAsync
    {
        /// <summary>
        /// Static so that a test can hold back the essentials of an instance it didn't create. A
        /// finished source can't be used again, so a test sets a new one before it starts Clock.
        /// </summary>
        public static TaskCompletionSource Work = new();
        public Task InitEssentials() => Work.Task;
        public Task InitFinal() => Task.CompletedTask;
    }

    /// <summary>
    /// DependsOn makes Bell wait for the clock. Tower is only injected, because Tower itself
    /// depends on Bell and waiting for it would be a cycle, so its field is filled later, before
    /// the final step. Missing may be absent without failing the start.
    /// </summary>
    [DependsOn(typeof(IClock)), Inject(typeof(Tower)), InjectOptional(typeof(Missing))]
    sealed class Bell : IServiceStandard
    {
        IClock clock = null!;
        Tower tower = null!;
        /// <summary>
        /// Starts with an object, so that "missing False" proves that the provider has set the
        /// field to null.
        /// </summary>
        Missing? missing = new();

        public void InitEssentials() => told.Add($"Bell has clock {clock != null}, tower {tower != null}, missing {missing != null}");
        public void InitFinal() => told.Add($"Bell has tower {tower != null}");
    }

    [DependsOn(typeof(Bell))]
    sealed class Tower : IService, IServicePriority
    {
        // The priority only decides which ready service starts first.
        public int ServicePriority => 100;
    }

    sealed class Missing : IService;

    [Fact]
    public void A_service_starts_with_what_it_depends_on_in_its_fields_and_gets_the_rest_for_the_final_step()
    {
        Clock.Work = new();
        // Listed in the reverse of the order in which they can start.
        var start = Start(typeof(Tower), typeof(Bell), typeof(Clock));
        bool called = false;
        ServiceProvider.OnInitialised<IClock>(_ => called = true);
        Step(5);
        Assert.Equal(["Clock 0"], told);
        // The instance can already be fetched while its essentials are still running.
        Assert.NotNull(Service.TryGet<IClock>());
        // ServiceFullyInitialised and OnInitialised wait for the essentials, not for the final step.
        Assert.False(ServiceProvider.ServiceFullyInitialised<IClock>() || called);
        Assert.Null(Service.TryGet<Bell>());

        Clock.Work.SetResult();
        StepUntil(start);
        Assert.True(ServiceProvider.ServiceFullyInitialised<IClock>() && called);
        // Once the clock is done, Bell and Tower start in successive frames, 7 and 8. The final
        // steps follow the order of the settings list here, not the order of the start.
        Assert.Equal(
            ["Clock 0", "Bell 7", "Bell has clock True, tower False, missing False", "Tower 8", "final Tower", "final Bell", "Bell has tower True", "final Clock"],
            told);
        Assert.Same(Service.Get<IClock>(), Service.Get<Clock>());
    }

    [DependsOn(typeof(Second))]
    sealed class First : IService;

    /// <summary>
    /// Missing isn't in the settings of the test, so it appears in the message among what Second
    /// waits for, but not among the services that can't be initialised.
    /// </summary>
    [DependsOn(typeof(First), typeof(Missing))]
    sealed class Second : IService;

    [Fact]
    public void A_cycle_and_a_missing_service_are_named()
    {
        Assert.Equal(
            "ServiceProvider@ Circular dependency detected. Unable to initialise services: First, Second\n"
            + "First is waiting on Second\nSecond is waiting on First, Missing",
            FailureOf(Start(typeof(First), typeof(Second))));
        Assert.Equal("No initialised service found of type " + typeof(Missing).FullName, Assert.Throws<InvalidOperationException>(Service.Get<Missing>).Message);
    }

    [Fact]
    public void A_step_that_fails_or_is_cancelled_fails_the_start()
    {
        Clock.Work = new();
        var start = Start(typeof(Clock), typeof(Bell));
        // A cancelled step counts as a failed one: it is logged with the service's name, and Bell,
        // which depends on Clock, never starts.
        Clock.Work.SetCanceled();
        Assert.ThrowsAny<OperationCanceledException>(() => StepUntil(start));
        Assert.Contains("Error on InitEssentials of service Clock", Assert.Single(TakeErrors()));
        Assert.Null(Service.TryGet<Bell>());
    }

    /// <summary>
    /// A component needs a SceneObject to live on, so the provider can't simply construct it and
    /// looks for a template that carries one.
    /// </summary>
    sealed class Lamp : Component, IService;

    [Fact]
    public void A_service_component_comes_from_the_template_that_carries_it()
    {
        Assert.Equal("Lamp is a Component based service, but has no assigned SceneObject or catalog in game settings", FailureOf(Start(typeof(Lamp))));

        var template = SceneObject.NewTemplate("Street");
        template.Add<Lamp>();
        StepUntil(Start(new GameSettings { ServiceTypes = ["Lamp"], ServiceTemplates = [template] }));
        Assert.Equal("Street", Service.Get<Lamp>().Object.Name);
    }

    [Fact]
    public void The_trace_tells_what_started_when()
    {
        StepUntil(Start(new GameSettings { ServiceTypes = ["Missing"], OutputChromeTraceJsonDump = true }));
        var events = JsonNode.Parse(File.ReadAllText(DataFolder.File("chrome-trace.json")))!["traceEvents"]!.AsArray();
        // One service leaves two events, one for each step. Only the first lists dependencies,
        // with "None" where there are none.
        Assert.Equal(["None", null], events.Select(e => (string?)e!["args"]!["dependencies"]));
        Assert.EndsWith(" - FINAL", (string?)events[1]!["name"]);
    }
}
