using System.Numerics;

namespace Lumavale.Tutorial;

/// <summary>Particles around the cell in which a power-up will appear. Only the lessons on the rocket and the bomb have them.</summary>
public sealed class FTUE_HintLine : Component
{
    Vector2 place;

    public required SceneObject particlesContainer, mergeRocketParticles, mergeBombParticles;

    /// <param name="position">The middle of the cell, in the world.</param>
    public void ShowOutline(Vector2 position, FTUESectionId? section)
    {
        place = position;
        particlesContainer.Position = position;
        mergeRocketParticles.SetActive(section == FTUESectionId.MergeRocket);
        mergeBombParticles.SetActive(section == FTUESectionId.MergeBomb);
        particlesContainer.SetActive(true);
    }

    public void Hide() => particlesContainer.SetActive(false);

    protected override void OnLateUpdate() => particlesContainer.Position = place;
}
