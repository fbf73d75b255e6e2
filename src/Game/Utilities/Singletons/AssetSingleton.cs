using System.Reflection;

namespace Lumavale.Utilities;

/// <summary>
/// An asset of which the game uses one, loaded when it is first asked for from the place that <see cref="AssetSingletonAttribute"/>
/// names. <typeparamref name="T"/> is the deriving class.
/// </summary>
public abstract class AssetSingleton<T> : Asset where T : AssetSingleton<T>, new()
{
    static T? instance;

    /// <summary>Null, with a warning in the log, when nobody has authored it and no default is wanted.</summary>
    public static T? Instance
    {
        get
        {
            if (instance.Exists()) return instance;
            instance = Load();
            // A copy or a default is no loaded asset, so nobody releases it.
            if (instance != null) App.Quitting += static () => instance = null;
            return instance;
        }
    }

    public static bool HasInstance => instance.Exists();

    protected override void OnReleased()
    {
        if (instance == this) instance = null;
    }

    static T? Load()
    {
        var place = typeof(T).GetCustomAttribute<AssetSingletonAttribute>() ?? throw new InvalidOperationException(
            $"AssetSingleton type {typeof(T).Name} doesn't have a {nameof(AssetSingletonAttribute)} descriptor attribute assigned. "
            + "Add one to define how the data should be loaded");
        if (Assets.Has<T>(place.ResourcesPath))
        {
            var asset = Assets.Load<T>(place.ResourcesPath);
            return place.DuplicateAsset ? asset.Copy<T>() : asset;
        }
        EngineLog.Warning(
            $"No singleton asset of type '{typeof(T).Name}' could be found in the resources at '{place.ResourcesPath}' to be used for the singleton base. "
            + (place.CreateDefaultAsset ? "Creating a default..." : "Add one to to use"));
        return place.CreateDefaultAsset ? new T() : null;
    }
}
