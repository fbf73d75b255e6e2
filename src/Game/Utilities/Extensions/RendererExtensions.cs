namespace Lumavale.Utilities;

public static class RendererExtensions
{
    /// <summary>Changes how much one sees of it, and keeps its colour.</summary>
    public static void SetAlpha(this Renderer renderer, float alpha) => renderer.Tint = renderer.Tint.WithAlpha(alpha);
}
