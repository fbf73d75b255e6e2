namespace Lumavale.Screens.Hub;

/// <summary>A flight of particles that can be authored as a template, with a still picture before and after it, and an effect where particles land.</summary>
public class UI_FlyoutTemplateExtension : Component
{
    public FlyoutParticles FlyoutParticles = new();
    public SceneObject? onDestroyPfx, flyoutStaticImageContainer;
    public UIImage? flyoutStaticImage;
    public bool showFlyoutImageAfterFlyout;

    [NotAuthored]
    public SceneObject? Parent { get => FlyoutParticles.Parent; set => FlyoutParticles.Parent = value; }

    [NotAuthored]
    public SceneObject? StartTarget { get => FlyoutParticles.StartTarget; set => FlyoutParticles.StartTarget = value; }

    [NotAuthored]
    public SceneObject? EndTarget { get => FlyoutParticles.EndTarget; set => FlyoutParticles.EndTarget = value; }

    public void SetSprite(Picture sprite)
    {
        flyoutStaticImage?.Picture = sprite;
        FlyoutParticles.SetSprite(sprite);
    }

    public void SetPreflyoutImageContainerActiveState(bool isActive)
    {
        if (flyoutStaticImageContainer == null) throw new InvalidOperationException("Preflyout Image Container hasn't been set for flyout: " + Name);
        flyoutStaticImageContainer.SetActive(isActive);
    }

    public void SetShowFlyoutImageAfterFlyout(bool shows) => showFlyoutImageAfterFlyout = shows;

    /// <param name="_onEmit">Called for each group that sets out, with the number of particles so far.</param>
    public Task SpawnFlyoutParticles(int _amount, Action<int>? _onEmit = null, CancellationToken token = default) =>
        FlyoutParticles.SpawnFlyoutParticles(_amount, _onEmit, token);

    /// <param name="listener">Called for each particle that lands, with the number that have landed and the number of all.</param>
    public void AddToOnFlyoutDestroyed(Action<int, int> listener) => FlyoutParticles.OnParticlesDestroyed += listener;

    /// <summary>Drops the listeners that were added.</summary>
    public void ResetOnParticlesDestroyed() => FlyoutParticles.OnParticlesDestroyed = OnFlyoutDestroyed;

    public virtual void OnFlyoutDestroyed(int _pfxDestroyedCount, int _amount)
    {
        var end = EndTarget?.Position ?? throw new InvalidOperationException("need end target for flyout pfx " + Name);
        if (onDestroyPfx != null)
        {
            onDestroyPfx.Position = end;
            onDestroyPfx.SetActive(false); // so that it plays again
            onDestroyPfx.SetActive(true);
        }
        if (!showFlyoutImageAfterFlyout) return;
        SetPreflyoutImageContainerActiveState(true);
        flyoutStaticImageContainer!.Position = end;
    }

    protected override void OnCreate()
    {
        Parent ??= Object;
        ResetOnParticlesDestroyed();
    }
}
