namespace Lumavale.Tutorial;

/// <summary>
/// Each time its object is switched on, it shows the first of its help screens that was not seen on this device. A screen is remembered by its path
/// in the scene.
/// </summary>
public sealed class MiniFTUE : Component
{
    SceneObject? currentFTUE;

    /// <summary>Switched on together with any of the screens. Without it no screen is shown.</summary>
    public SceneObject? ftueHierarchy;
    public SceneObject[] ftues = [];

    /// <summary>For the button that closes a screen.</summary>
    public void MiniFTUEComplete()
    {
        if (currentFTUE == null) throw new InvalidOperationException("currentFTUEScreen is null - FTUE screen was not enabled");
        Preferences.Set(KeyOf(currentFTUE), 1);
        Preferences.Save();
        Show(null);
    }

    protected override void OnEnable()
    {
        if (ftueHierarchy != null) Show(Array.Find(ftues, screen => Preferences.GetInt(KeyOf(screen)) == 0));
    }

    static string KeyOf(SceneObject screen) => "MiniFTUE_Shown_" + Transforms.GetFullName(screen);

    void Show(SceneObject? chosen)
    {
        currentFTUE = chosen;
        foreach (var screen in ftues) screen.SetActive(screen == chosen);
        ftueHierarchy!.SetActive(chosen != null);
    }
}
