using Lumavale.Engine;

namespace Lumavale;

/// <summary>Takes the cover away from the scene, once, and then itself.</summary>
public sealed class Opening : Component
{
    public float Seconds { get; set; } = .9f;

    protected override void OnStart()
    {
        var image = Get<UIImage>()!;
        var material = image.Material = image.Material!.Copy<Material>();
        Tweens.To(() => material.Values["_Cutoff"].Number, c => material.Values["_Cutoff"] = c, 0, Seconds).Eased(Ease.InOutCubic).After(.15f).OnComplete(Object.Destroy);
    }
}
