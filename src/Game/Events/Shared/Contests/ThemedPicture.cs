namespace Lumavale.Events;

/// <summary>
/// Gives the image beside it a picture of an event's downloaded theme, whenever it appears. So one template serves all themes, and can be read
/// before any theme is downloaded.
/// </summary>
public sealed class ThemedPicture : Component
{
    public required string Event { get; set; }

    /// <summary>The picture's name in the theme's folders.</summary>
    public required string Shows { get; set; }

    public void Show(string name)
    {
        Shows = name;
        var theme = ((IRemoteRealtimeEvent?)RealtimeEventService.Instance?.GetEventScriptable(Event))?.DownloadedTheme;
        var image = Get<UIImage>()!;
        image.Picture = theme?.LoadPicture(name);
        image.Sides = image.Mode == ImageMode.Flanked ? theme?.LoadPicture(name + "-sides") : null;
    }

    protected override void OnEnable() => Show(Shows);
}
