namespace Lumavale.Async;

/// <summary>The assets that <see cref="DeltaConfigService"/> patches when it starts, and more that documents can refer to.</summary>
public sealed class DeltaConfigItems : Asset
{
    /// <summary>These are patched in this order, each under its name here.</summary>
    public List<ConfigItem> configItems { get; set; } = [];

    /// <summary>Documents refer to these by the assets' own names.</summary>
    public List<Asset> extraReferences { get; set; } = [];

    public sealed class ConfigItem
    {
        public required Asset obj { get; set; }
        public required string name { get; set; }
    }
}
