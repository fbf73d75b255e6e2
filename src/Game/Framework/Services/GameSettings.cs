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

    protected override void OnLoaded()
    {
        foreach (var part in Assets.LoadAllCalled<ServiceSettings>("services"))
        {
            ServiceTypes.AddRange(part.ServiceTypes.Where(name => Exists(name, part)));
            DependTypes.AddRange(part.DependTypes.Where(name => Exists(name, part)));
            FSMConstructTypes.AddRange(part.FSMConstructTypes.Where(name => Exists(name, part)));
            ServiceTemplates.AddRange(part.ServiceTemplates);
        }

        static bool Exists(string name, ServiceSettings part)
        {
            if (GameTypes.Find(name) != null) return true;
            EngineLog.Error($"{part.Key}: There is no class \"{name}\"");
            return false;
        }
    }
}
