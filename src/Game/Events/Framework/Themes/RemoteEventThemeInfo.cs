namespace Lumavale.Events;

/// <summary>One look of an event. Events derive it to add their panels and pictures by key, because nothing of a theme can be loaded before its download.</summary>
public class RemoteEventThemeInfo
{
    public EventTheme Theme { get; set; }

    /// <summary>Key of the template for the event's button on the hub.</summary>
    public string EventButtonReference { get; set; } = "";

    /// <summary>Folders of the theme's pictures, which come from the content server.</summary>
    public string[] Labels { get; set; } = [];

    /// <summary>The picture of this name from the first folder that has one; null before the folders are downloaded.</summary>
    public Picture? LoadPicture(string name) =>
        Labels.Select(label => $"{label}/{name}").Where(Assets.Has<Picture>).Select(Assets.Load<Picture>).FirstOrDefault();
}
