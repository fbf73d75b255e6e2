namespace Lumavale.Engine;

/// <summary>A template isn't well-formed, and this could be read of it.</summary>
sealed class TornTemplateException(ContentException slip, SceneObject rest) : ContentException(slip.Where, slip.Problem)
{
    public SceneObject Rest => rest;
}
