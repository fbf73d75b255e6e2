using System.Numerics;

namespace Lumavale.Screens.Level;

/// <summary>Flies one picture from its object to a place on the board.</summary>
public sealed class FlyoutParticlesComponent : Component
{
    /// <summary>The flight. Its end target is moved to the place on the board.</summary>
    public FlyoutParticles FlyoutParticles { get; set; } = new();

    /// <summary>Plays where the picture arrives.</summary>
    public ParticleSystem? OnFlyoutParticleDestroyedPfx { get; set; }

    public async Task Fly(Picture picture, Vector2 target)
    {
        FlyoutParticles.SetSprite(picture);
        FlyoutParticles.EndTarget!.Position = target;
        await FlyoutParticles.SpawnFlyoutParticles(1);
        if (!OnFlyoutParticleDestroyedPfx.Exists()) return;
        OnFlyoutParticleDestroyedPfx.Object.Position = target;
        OnFlyoutParticleDestroyedPfx.Play();
    }
}
