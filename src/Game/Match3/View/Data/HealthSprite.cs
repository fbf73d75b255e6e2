namespace Lumavale.Match3.View;

/// <summary>The picture of a piece that has at most this health.</summary>
public sealed class HealthSprite
{
    public int Health { get; set; }

    public Picture? Sprite { get; set; }
}
