namespace Lumavale.UI;

/// <summary>A tween that many objects share. Each <see cref="TweenEntry"/> that names it plays its own copy.</summary>
public sealed class TweenPreset : Asset
{
    public TweenData Tween { get; set; } = new();
}
