namespace Lumavale.Outside.Notifications;

/// <summary>A message that the system shows outside the game.</summary>
/// <param name="Data">A text that the game gets back when the player opens it from this notification.</param>
public sealed record Notification(string Data, string Text, DateTime FireTimeUtc)
{
    /// <summary>The id that the system gave the notification.</summary>
    public int Id { get; init; }
    public string Title { get; init; } = "";
    public TimeSpan? RepeatInterval { get; init; }
    public int Badge { get; init; }
    /// <summary>The path of a picture to show with it.</summary>
    public string? Attachment { get; init; }
}
