namespace Lumavale.Utilities;

/// <summary>
/// A component of which one lives at a time; a second one destroys its own object. <typeparamref name="T"/> is the deriving class.
/// By default it outlives its scene.
/// </summary>
public abstract class ComponentSingleton<T> : Component where T : ComponentSingleton<T>
{
    static T? instance;

    protected bool preventDestroyOnLoad = true;

    /// <summary>The one component, searched for in the scene when it isn't known yet. Null, with an error in the log, when there is none.</summary>
    public static T? Instance
    {
        get
        {
            if (instance.Exists()) return instance;
            if (Scenes.First<T>() is { } found)
            {
                if (found.Initialised || found.Initialise())
                {
                    instance = found;
                    return found;
                }
                EngineLog.Error($"Unable to initialise the singleton object [{found}]");
            }
            else EngineLog.Error($"Found no instance of {typeof(T).Name} in scene");
            return null;
        }
    }

    /// <summary>True when the component is known. This never searches for it.</summary>
    public static bool HasInstance => instance.Exists();

    public bool Initialised { get; private set; }

    /// <summary>False for a class that calls <see cref="Initialise"/> itself.</summary>
    protected virtual bool AutoInitialise => true;

    /// <summary>Initialises the component; false when that was done before, or can't be done.</summary>
    public virtual bool Initialise()
    {
        if (Initialised) return false;
        if (preventDestroyOnLoad) Scenes.Keep(Object);
        Initialised = true;
        return true;
    }

    public virtual void Shutdown()
    {
        if (!Initialised) return;
        if (instance == this) instance = null;
        Initialised = false;
    }

    protected override void OnCreate()
    {
        if (instance == this) return; // somebody has asked for it before
        if (instance.Exists())
        {
            EngineLog.Error($"Duplicate instance of the singleton class [{GetType().Name}]. Destroying additional copy...");
            Object.Destroy();
        }
        else if (AutoInitialise && !Initialise()) EngineLog.Error($"Unable to initialise the singleton object [{this}]");
        else instance = (T)this;
    }

    protected override void OnDestroy() => Shutdown();
}
