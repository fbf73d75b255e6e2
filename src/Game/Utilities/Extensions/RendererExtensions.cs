namespace Lumavale.Utilities;

public static class RendererExtensions
{
    /// <summary>Changes the opacity, and keeps the colour.</summary>
    public static void SetAlpha(this Renderer renderer, float alpha) => renderer.Tint = renderer.Tint.WithAlpha(alpha);
}
