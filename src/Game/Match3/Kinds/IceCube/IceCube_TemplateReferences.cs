namespace Lumavale.Match3.View;

/// <summary>The parts of an ice cube. It lights up under the player's finger.</summary>
public sealed class IceCube_TemplateReferences : Component, iTappableTemplate
{
    [NeedsAnimator(States = ["Health_0"], Parameters = ["ObstacleState"])]
    public required Animator Animator { get; set; }

    /// <summary>The light; it has the shape of the cube, whole or cracked.</summary>
    public required Sprite AdditiveSpriteRender { get; set; }

    public required Picture IceCubeSprite { get; set; }

    public required Picture IceCubeCrackedSprite { get; set; }

    public void SetAdditiveSprite(bool fullHealth) => AdditiveSpriteRender.Picture = fullHealth ? IceCubeSprite : IceCubeCrackedSprite;

    public void OnSelected(bool selected) => AdditiveSpriteRender.Object.SetActive(selected);
}
