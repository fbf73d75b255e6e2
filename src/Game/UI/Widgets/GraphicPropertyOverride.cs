namespace Lumavale.UI;

/// <summary>
/// Sets one value of a shader for a single graphic: the one on its object, or else the one on the parent. An animator can change the value. To set several
/// values, use several of these components.
/// </summary>
public sealed class GraphicPropertyOverride : Component
{
    (string Name, ShaderValue Value, Picture? Texture) writtenProperty;

    /// <summary>The value's name in the shader.</summary>
    public string PropertyName { get; set; } = "";

    public ShaderValue PropertyValue { get; set; }

    [Shorthand]
    public float Number { get => PropertyValue.Number; set => PropertyValue = value; }

    [Shorthand]
    public Color Color { get => PropertyValue.Color; set => PropertyValue = value; }

    /// <summary>The picture to set, for a name that stands for a picture in the shader. Null to set <see cref="PropertyValue"/>.</summary>
    public Picture? Texture { get; set; }

    Renderer? Graphic => Get<Renderer>() ?? Object.Parent?.Get<Renderer>();

    /// <summary>Resets the value to the material's own.</summary>
    public void ResetPropertyToDefault()
    {
        if (Graphic?.Material is not { } material || !material.Values.Numbers.TryGetValue(PropertyName, out var value))
        {
            EngineLog.Warning("Could not retrieve material default value");
            value = default;
        }
        PropertyValue = value;
    }

    protected override void OnEnable() => Write();

    protected override void OnLateUpdate()
    {
        if (writtenProperty != (PropertyName, PropertyValue, Texture)) Write();
    }

    protected override void OnDisable() => TakeBack();

    void TakeBack()
    {
        if (Graphic?.Values is not { } values) return;
        values.Numbers.Remove(writtenProperty.Name);
        values.Pictures.Remove(writtenProperty.Name);
    }

    void Write()
    {
        if (Graphic is not { } graphic) return;
        if (writtenProperty.Name != PropertyName && writtenProperty.Name != null) TakeBack();
        graphic.Values ??= new ShaderValues();
        var values = graphic.Values;
        if (Texture != null) values.Set(PropertyName, Texture);
        else values[PropertyName] = PropertyValue;
        writtenProperty = (PropertyName, PropertyValue, Texture);
    }
}
