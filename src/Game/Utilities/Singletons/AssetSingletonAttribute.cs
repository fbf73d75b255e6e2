namespace Lumavale.Utilities;

/// <summary>Tells an <see cref="AssetSingleton{T}"/> the key of its asset.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AssetSingletonAttribute(string resourcesPath) : Attribute
{
    public string ResourcesPath => resourcesPath;

    /// <summary>Without an authored asset there is one with default values.</summary>
    public bool CreateDefaultAsset { get; set; }

    /// <summary>The game gets a copy that it may change.</summary>
    public bool DuplicateAsset { get; set; }
}
