namespace Lumavale.UI;

/// <summary>What one part of the game sounds like: each has its own file, called "audio" or in a folder of that name, and <see cref="AudioConfig"/> joins them.</summary>
public class AudioEvents : Asset
{
    [Items]
    public List<AudioEventItem> audioEvents = [];

    protected override void OnLoaded()
    {
        foreach (var item in audioEvents)
            foreach (string problem in item.FindProblems()) Assets.Report(this, $"{item.TypeName}: Parameters: {problem}");
    }
}
