namespace Lumavale.UI;

/// <summary>
/// The sounds of one part of the game. Each part has a file called "audio", or files in a folder of that name; <see cref="AudioConfig"/> joins them.
/// </summary>
public class AudioEvents : Asset
{
    [Items]
    public List<AudioEventItem> audioEvents = [];
}
