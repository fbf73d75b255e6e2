namespace Lumavale.UI;

/// <summary>Draws the graphic on its object with another material, while this component is on.</summary>
public sealed class GraphicMaterialReplacer : Component
{
    Material? replacedMaterial;

    public Material? Material
    {
        get;
        set
        {
            field = value;
            if (IsOn && Get<Renderer>() is { } graphic) graphic.Material = value;
        }
    }

    protected override void OnEnable()
    {
        if (Get<Renderer>() is not { } graphic) return;
        replacedMaterial = graphic.Material;
        graphic.Material = Material;
    }

    protected override void OnDisable()
    {
        if (Get<Renderer>() is { } graphic) graphic.Material = replacedMaterial;
    }
}
