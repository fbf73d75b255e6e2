namespace Lumavale.Engine;

/// <summary>What a shader is given by name: numbers and pictures. A <see cref="Material"/> has such values, and a renderer may have some of its own, which then count.</summary>
public sealed class ShaderValues
{
    public Dictionary<string, ShaderValue> Numbers { get; set; } = [];

    public Dictionary<string, Picture> Pictures { get; set; } = [];

    /// <summary>Zero where nothing was set.</summary>
    public ShaderValue this[string name]
    {
        get => Numbers.GetValueOrDefault(name);
        set => Numbers[name] = value;
    }

    public void Set(string name, Picture picture) => Pictures[name] = picture;
}
