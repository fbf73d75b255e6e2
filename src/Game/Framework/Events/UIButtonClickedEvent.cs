namespace Lumavale.Framework;

/// <summary>A button was pressed. <see cref="IncludeEventInformation"/> asks analytics to add the current live event.</summary>
/// <param name="ConnectedButtonId">What led to this screen, such as another button.</param>
/// <param name="ScreenType">The kind of screen, for analytics; null to report the screen's name instead.</param>
public readonly record struct UIButtonClickedEvent(
    string ScreenName, string ButtonId, string? ConnectedButtonId, string? ScreenType, bool IncludeEventInformation)
{
    public static void Fire(
        object sender, string screenName, string buttonId, string? screenType = null, string? connectedButtonId = null, bool includeEventInformation = false) =>
        EventManager.Fire(sender, new UIButtonClickedEvent(screenName, buttonId, connectedButtonId, screenType, includeEventInformation));
}
