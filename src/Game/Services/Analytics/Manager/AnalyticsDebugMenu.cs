namespace Lumavale.Services;

/// <summary>
/// Shows developers the ids of this installation. It opens by a secret knock: eight quick taps on the halves of the screen, the last one held.
/// </summary>
public sealed class AnalyticsDebugMenu : Component
{
    const string ShareDebugLogInputPattern = "LRLRLLRR";
    const float LongestPause = .5f, HoldSeconds = 3;

    int debugInputPatternIndex;
    double lastTouchTime;

    public required LaunchAllExternalTools Launcher { get; set; }

    public required SceneObject Menu { get; set; }

    public required TextLabel Lines { get; set; }

    public void Close() => Menu.SetActive(false);

    protected override void OnUpdate()
    {
        if (Menu.IsActive || Input.Pointers is not [var pointer, ..]) return;
        double since = Time.UnscaledNow - lastTouchTime;
        if (debugInputPatternIndex == ShareDebugLogInputPattern.Length)
        {
            if (pointer.IsDown && since <= HoldSeconds) return;
            debugInputPatternIndex = 0;
            if (pointer.IsDown) Open();
        }
        else if (pointer.WentDown)
        {
            if (since > LongestPause) debugInputPatternIndex = 0;
            char half = pointer.Position.X < Display.Size.X / 2 ? 'L' : 'R';
            debugInputPatternIndex = half == ShareDebugLogInputPattern[debugInputPatternIndex] ? debugInputPatternIndex + 1 : 0;
            lastTouchTime = Time.UnscaledNow;
        }
    }

    /// <summary>The keys of the services are never shown: their lines stay empty. The adverts come from the game itself, so they have its version.</summary>
    void Open()
    {
        Menu.SetActive(true);
        Lines.Text = $"""
            Advertising ID: {AnalyticsManager.AdvertisingID}
            Adjust Token:
            Adjust Sandbox: False
            Adjust Ad ID: {Launcher.AdjustId}
            Max Key:
            Max UserID:
            Firebase: {Launcher.FirebaseId}
            DDNA ID: {Launcher.AnalyticsId}
            DDNA Live: False
            Qonversion Key:
            Qonversion Debug: False
            Max SDK: {CurrentBundleVersion.Version}
            """;
    }
}
