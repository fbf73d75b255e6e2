namespace Lumavale.Engine;

/// <summary>Numbers and pictures for a shader, by name. A <see cref="Material"/> has such values; those of a renderer replace them.</summary>
public sealed class ShaderValues
{
    public Dictionary<string, ShaderValue> Numbers { get; set; } = [];

    public Dictionary<string, Picture> Pictures { get; set; } = [];

    /// <summary>Zero when nothing was set.</summary>
    public ShaderValue this[string name]
    {
        get => Numbers.GetValueOrDefault(name);
        set => Numbers[name] = value;
    }

    public void Set(string name, Picture picture) => Pictures[name] = picture;
}
