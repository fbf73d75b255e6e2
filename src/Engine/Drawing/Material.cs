namespace Lumavale.Engine;

public enum Blend { Normal, Additive, Multiply, Screen }

/// <summary>How a renderer's pixels come about: blending, and a shader with its properties where one is named.</summary>
public sealed class Material : Asset
{
    public Blend Blend { get; set; }
}
