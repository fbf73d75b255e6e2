namespace Lumavale.Utilities;

/// <summary>Tells an <see cref="AssetSingleton{T}"/> the key of its asset.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AssetSingletonAttribute(string resourcesPath) : Attribute
{
    public string ResourcesPath => resourcesPath;

    /// <summary>True to create one with default values when there is no authored asset.</summary>
    public bool CreateDefaultAsset { get; set; }

    /// <summary>True to give the game a copy, which it may change.</summary>
    public bool DuplicateAsset { get; set; }
}
