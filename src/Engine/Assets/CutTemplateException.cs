namespace Lumavale.Engine;

/// <summary>The file of a template ends too early, and this is left of it.</summary>
sealed class CutTemplateException(ContentException slip, SceneObject rest) : ContentException(slip.Where, slip.Problem)
{
    public SceneObject Rest => rest;
}
