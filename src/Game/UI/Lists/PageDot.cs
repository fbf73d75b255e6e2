namespace Lumavale.UI;

/// <summary>Stands for one page of an <see cref="ElasticPageScroller"/>.</summary>
public sealed class PageDot : Component
{
    /// <summary>Shown for the current page.</summary>
    public required SceneObject ActiveDot { get; set; }

    /// <summary>Shown for all others.</summary>
    public required SceneObject InactiveDot { get; set; }

    public void Show(bool isCurrent)
    {
        ActiveDot.SetActive(isCurrent);
        InactiveDot.SetActive(!isCurrent);
    }
}
