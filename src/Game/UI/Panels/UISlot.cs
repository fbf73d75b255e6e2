namespace Lumavale.UI;

/// <summary>
/// A place on a screen that other features fill. It holds a copy of every template in all content folders called <see cref="Folder"/>, in the order of their
/// keys.
/// </summary>
public sealed class UISlot : Component
{
    bool isFilled;

    public required string Folder { get; set; }

    /// <summary>The <typeparamref name="T"/> at the root of each part, also of parts that are switched off.</summary>
    public IEnumerable<T> Parts<T>() where T : class
    {
        Fill();
        return [.. Object.Children.Select(part => part.Get<T>()).OfType<T>()];
    }

    protected override void OnStart() => Fill();

    void Fill()
    {
        if (isFilled) return;
        isFilled = true;
        foreach (var template in Assets.LoadAllCalled<SceneObject>(Folder)) template.Instantiate(Object);
    }
}
