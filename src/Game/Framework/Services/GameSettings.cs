namespace Lumavale.Framework;

/// <summary>How the framework starts the game, and with which services. Its own lists come first, then those of every part of the game.</summary>
public sealed class GameSettings : ServiceSettings
{
    /// <summary>True to write "chrome-trace.json" into the data folder: when each service started, and how long it took.</summary>
    public bool OutputChromeTraceJsonDump { get; set; }

    /// <summary>True to show the path of the current state in a corner of the screen.</summary>
    public bool DrawDebugFSMData { get; set; }

    /// <summary>True to make the root state machine, and all machines in it, log what they do.</summary>
    public bool FSMVerboseLogging { get; set; }

    public LogLevel FrameworkBootstrapperLogging { get; set; }

    protected override void OnLoaded()
    {
        foreach (var part in Assets.KeysCalled<ServiceSettings>("services").Select(Assets.Load<ServiceSettings>))
        {
            ServiceTypes.AddRange(part.ServiceTypes);
            DependTypes.AddRange(part.DependTypes);
            FSMConstructTypes.AddRange(part.FSMConstructTypes);
            ServiceTemplates.AddRange(part.ServiceTemplates);
        }
    }
}
