using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>The jar of a honeycomb: it stands upright, spills towards its chain, and fills from below.</summary>
public sealed class HoneyComb_PF_VFXController : Component
{
    static readonly int gulpTrigger = Animator.Hash("Gulp");

    /// <summary>The honey in the jar; only what lies inside the mask is seen.</summary>
    public required Sprite Filling { get; set; }

    public required SpriteMask HoneySpriteMask { get; set; }

    /// <summary>Height of the mask's middle in an empty jar.</summary>
    public float SpriteMaskEmptyPosition { get; set; } = -.6f;

    /// <summary>Height of the mask's middle in a full jar.</summary>
    public float SpriteMaskFullYPosition { get; set; }

    /// <summary>The mask's vertical scale in a full jar.</summary>
    public float SpriteMaskFullYScale { get; set; } = 3.1f;

    /// <summary>Runs while the jar fills.</summary>
    public required ParticleSystem HoneyLoopPfx { get; set; }

    /// <summary>Objects that show honey leaving the jar: one for each <see cref="Direction"/>, in the order of their numbers.</summary>
    public List<SceneObject> Spills { get; set; } = [];

    [NeedsAnimator(Parameters = ["Gulp"])]
    public required Animator Animator { get; set; }

    /// <param name="direction">Null when no honey is outside.</param>
    public void SetHoneyCombDirection(Direction? direction)
    {
        for (int i = 0; i < Spills.Count; i++) Spills[i].SetActive((Direction)i == direction);
    }

    public void ShowFullness(float share)
    {
        // A tile's view resets the masking of all its parts when it is placed.
        Filling.Masking = Masking.VisibleInside;
        HoneySpriteMask.Object.LocalScale = new Vector2(1, SpriteMaskFullYScale * share);
        HoneySpriteMask.Object.LocalPosition = new Vector2(0, float.Lerp(SpriteMaskEmptyPosition, SpriteMaskFullYPosition, share));
    }

    public async Task LerpHoneyJarFullness(float share, float seconds, CancellationToken cancellationToken)
    {
        Animator.SetTrigger(gulpTrigger);
        HoneyLoopPfx.Play();
        await Tweens.To(() => HoneySpriteMask.Object.LocalScale.Y / SpriteMaskFullYScale, ShowFullness, share, seconds).Wait(cancellationToken);
        if (IsOn) HoneyLoopPfx.Stop(); // after a cancellation the jar may be gone
    }
}
