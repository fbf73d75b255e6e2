namespace Lumavale.Match3.View;

/// <summary>Shows a rocket's pictures in turn. All rockets show the same one at the same moment.</summary>
public sealed class RocketSpriteUpdater : Component
{
    public required Sprite RocketIdleRenderer { get; set; }

    public float TimeBetweenSpriteUpdates { get; set; } = .1f;

    public required List<Picture> RocketSprites { get; set; }

    protected override void OnUpdate()
    {
        if (RocketSprites.Count > 0) RocketIdleRenderer.Picture = RocketSprites[(int)(Time.UnscaledNow / TimeBetweenSpriteUpdates % RocketSprites.Count)];
    }
}
