namespace Lumavale.UI;

/// <summary>What one part of the game sounds like: each has its own file, called "audio" or in a folder of that name, and <see cref="AudioConfig"/> joins them.</summary>
public class AudioEvents : Asset
{
    [Items]
    public List<AudioEventItem> audioEvents = [];
}
