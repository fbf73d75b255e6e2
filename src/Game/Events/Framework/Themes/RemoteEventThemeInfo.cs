namespace Lumavale.Events;

/// <summary>One look of an event. Events derive it to add their panels and pictures, by key: nothing of a theme may be loaded before it is here.</summary>
/// <param name="button">The usual one.</param>
/// <param name="labels">The usual ones.</param>
public class RemoteEventThemeInfo(string button = "", params string[] labels)
{
    public EventTheme Theme { get; set; }

    /// <summary>The key of its button's template for the hub.</summary>
    public string EventButtonReference { get; set => field = Existing(value); } = button;

    /// <summary>The folders of its pictures, which come from the content server.</summary>
    public string[] Labels { get; set; } = labels;

    /// <summary>For the key of a template that is read when it is shown.</summary>
    protected static string Existing(string template) => template == "" || Assets.Has<SceneObject>(template) ? template : throw new UnknownNameException($"There is no \"{template}\"", template, Assets.Keys<SceneObject>(""));

    /// <summary>From the first of its folders that has one of this name; none before they are downloaded.</summary>
    public Picture? LoadPicture(string name)
    {
        var found = Labels.Select(label => $"{label}/{name}").FirstOrDefault(Assets.Has<Picture>);
        if (found == null && name != "" && Labels.Any(Assets.HasAny)) EngineLog.Error($"{string.Join(", ", Labels)}: There is no picture \"{name}\"");
        return found == null ? null : Assets.Load<Picture>(found);
    }
}
