namespace Lumavale.Events;

/// <summary>One look of an event. Events derive it to add their panels and pictures, by key: nothing of a theme may be loaded before it is here.</summary>
public class RemoteEventThemeInfo
{
    public EventTheme Theme { get; set; }

    /// <summary>The key of its button's template for the hub.</summary>
    public string EventButtonReference { get; set; } = "";

    /// <summary>The folders of its pictures, which come from the content server.</summary>
    public string[] Labels { get; set; } = [];

    /// <summary>From the first of its folders that has one of this name; none before they are downloaded.</summary>
    public Picture? LoadPicture(string name) =>
        Labels.Select(label => $"{label}/{name}").Where(Assets.Has<Picture>).Select(Assets.Load<Picture>).FirstOrDefault();
}
