namespace Lumavale.Framework;

/// <summary>How the framework starts the game, and with what: its own lists come first, then those of every part of the game.</summary>
public sealed class GameSettings : ServiceSettings
{
    readonly List<ServiceSettings> parts = [];

    /// <summary>The parts without which there would be no game: a slip in one of them ends the start, and so does its absence. Any other is missing alone.</summary>
    public List<ServiceSettings> NeededParts { get; set; } = [];

    /// <summary>Writes "chrome-trace.json" into the data folder: when each service started, and how long it took.</summary>
    public bool OutputChromeTraceJsonDump { get; set; }

    /// <summary>Shows the path of the current state in a corner of the screen.</summary>
    public bool DrawDebugFSMData { get; set; }

    /// <summary>Makes the root state machine and all machines in it tell what they do.</summary>
    public bool FSMVerboseLogging { get; set; }

    public LogLevel FrameworkBootstrapperLogging { get; set; }

    /// <summary>Joins the parts. What two of them name is there once, and what their templates carry starts even if they forget to name it.</summary>
    public void AddParts()
    {
        if (NeededParts.Prepend(this).FirstOrDefault(part => part.ServiceTypes.Count == 0) is { } empty) throw Assets.Locate(empty, $"{nameof(ServiceTypes)}: It must be filled");
        foreach (var part in NeededParts.Union(Assets.LoadAllCalled<ServiceSettings>("services")))
        {
            foreach (string name in part.ServiceTemplates.SelectMany(template => template.Components).OfType<IService>().Select(service => service.GetType().Name).Except(part.ServiceTypes).ToList())
            {
                Assets.Report(part, $"{nameof(ServiceTypes)}: It lacks \"{name}\", which stands in {nameof(ServiceTemplates)}");
                part.ServiceTypes.Add(name);
            }
            parts.Add(part);
            Join(part, nameof(ServiceTypes), settings => settings.ServiceTypes);
            Join(part, nameof(DependTypes), settings => settings.DependTypes);
            Join(part, nameof(FSMConstructTypes), settings => settings.FSMConstructTypes);
            ServiceTemplates.AddRange(part.ServiceTemplates);
        }
    }

    /// <summary>It stands in the game's own list or in a <see cref="NeededParts">needed part</see>.</summary>
    internal bool Needs(Type service) => PartOf(service) is not { } part || NeededParts.Contains(part);

    /// <summary>Tells why the game goes on without a service. One that it needs ends the start.</summary>
    internal void LeaveOut(Type service, string problem)
    {
        if (PartOf(service) is not { } part) throw new InvalidOperationException(problem);
        var slip = Assets.Locate(part, $"{nameof(ServiceTypes)}: {problem}");
        if (Needs(service)) throw slip;
        Assets.Report(slip);
    }

    /// <summary>The part that names a service; none for one of the game's own list.</summary>
    internal ServiceSettings? PartOf(Type service) => parts.Find(part => part.ServiceTypes.Contains(service.Name));

    void Join(ServiceSettings part, string field, Func<ServiceSettings, List<string>> listOf)
    {
        foreach (string name in listOf(part))
            if (!listOf(this).Contains(name)) listOf(this).Add(name);
            else Assets.Report(part, $"{field}: \"{name}\" is in {parts.Find(other => listOf(other).Contains(name))!.Key} already");
    }
}
