namespace Lumavale.Engine;

public enum Blend { Normal, Additive, Multiply, Screen }

/// <summary>
/// How a renderer's pixels are drawn: how they blend with what lies behind, and through which shader, if any. Renderers share a material;
/// to change it for one of them, copy the material or set that renderer's <see cref="Renderer.Values"/>.
/// <para>
/// A shader is written in SkSL. Its coordinates run from 0 to 1 over what is drawn, from the lower left. What it declares is filled by name:
/// <c>_MainTex</c> is the picture being drawn (white where there is none), <c>_Time</c> the game's seconds (from 0 again after each hour), <c>_Size</c> width and height of what is drawn;
/// everything else comes from <see cref="Values"/>.
/// The renderer's tint is multiplied in afterwards.
/// </para>
/// <code>
/// uniform shader _MainTex;
/// uniform float _Cutoff;
/// half4 main(float2 place) { return place.x &lt; _Cutoff ? _MainTex.eval(place) : half4(0); }
/// </code>
/// </summary>
public sealed class Material : Asset
{
    public Blend Blend { get; set; }

    public string Shader { get; set; } = "";

    public ShaderValues Values { get; set; } = new();

    internal ShaderProgram? Program => Shader == "" ? null : ShaderProgram.Of(Shader, Key);

    protected internal override void OnLoaded() => _ = Program; // reports a mistake in the shader now, not when it is first drawn
}
