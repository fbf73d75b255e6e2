namespace Lumavale.UI;

/// <summary>The places for the camera of a <see cref="UI3DBackground"/>.</summary>
public enum UIBackgroundIDs { MainMenu, Characters }

/// <summary>The scene behind the interface. Its camera can go to several places.</summary>
public sealed class UI3DBackground : Component
{
    static readonly int locationId = Animator.Hash("Location");

    public bool disableOnAwake;
    public required Animator cameraAnimator;
    public required SceneObject backgroundContainer;
    public EventList onBGEnabled = new();
    public EventList onBGDisabled = new();

    int location;

    public static UI3DBackground? Instance { get; private set; }

    public void ToggleVisibility(bool enabled)
    {
        backgroundContainer.SetActive(enabled);
        (enabled ? onBGEnabled : onBGDisabled).Invoke();
    }

    public void SetLocation(int id)
    {
        location = id;
        cameraAnimator.SetInteger(locationId, id);
    }

    public int GetCurrentLocation() => location;

    protected override void OnCreate()
    {
        if (!Instance.Exists()) Instance = this;
        if (disableOnAwake) ToggleVisibility(false);
    }
}
