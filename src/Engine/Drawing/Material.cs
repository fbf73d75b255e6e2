namespace Lumavale.Engine;

public enum Blend { Normal, Additive, Multiply, Screen }

/// <summary>
/// How a renderer's pixels come about: how they mix with what lies behind, and a shader where one is written. Renderers share it;
/// who wants to change it for one of them takes a copy, or gives that renderer <see cref="Renderer.Values"/> of its own.
/// <para>
/// A shader is written in SkSL. Its places run from 0 to 1 over what is drawn, from the lower left. What it declares is filled by name:
/// <c>_MainTex</c> is the picture being drawn (white where there is none), <c>_Time</c> the seconds of the game's hour, <c>_Size</c> width and height of what is drawn;
/// everything else comes from the values.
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

    protected internal override void OnLoaded() => _ = Program; // a mistake in it is told at once
}
