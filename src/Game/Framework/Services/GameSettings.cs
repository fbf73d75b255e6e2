namespace Lumavale.Framework;

/// <summary>How the framework starts the game, and with what: its own lists come first, then those of every part of the game.</summary>
public sealed class GameSettings : ServiceSettings
{
    /// <summary>Writes "chrome-trace.json" into the data folder: when each service started, and how long it took.</summary>
    public bool OutputChromeTraceJsonDump { get; set; }

    /// <summary>Shows the path of the current state in a corner of the screen.</summary>
    public bool DrawDebugFSMData { get; set; }

    /// <summary>Makes the root state machine and all machines in it tell what they do.</summary>
    public bool FSMVerboseLogging { get; set; }

    public LogLevel FrameworkBootstrapperLogging { get; set; }

    /// <summary>Without it there would be no game.</summary>
    internal static bool IsNeeded(ServiceSettings part) => part.Key.StartsWith("services/", StringComparison.Ordinal);

    /// <summary>
    /// Joins the parts. Without those below "content/services" there would be no game: a slip in one of them is a <see cref="ContentException"/>.
    /// Any other part is missing alone.
    /// </summary>
    public void AddParts()
    {
        foreach (var part in Assets.Keys<ServiceSettings>("services").Select(Assets.Load<ServiceSettings>).Union(Assets.LoadAllCalled<ServiceSettings>("services")))
        {
            ServiceTypes.AddRange(part.ServiceTypes);
            DependTypes.AddRange(part.DependTypes);
            FSMConstructTypes.AddRange(part.FSMConstructTypes);
            ServiceTemplates.AddRange(part.ServiceTemplates);
            foreach (var template in part.ServiceTemplates)
                if (!template.Components.Any(component => part.ServiceTypes.Contains(component.GetType().Name)))
                    Assets.Report(part, $"{nameof(ServiceTemplates)}: {nameof(ServiceTypes)} doesn't name what is on \"{template.Name}\", so it doesn't start");
        }
    }
}
