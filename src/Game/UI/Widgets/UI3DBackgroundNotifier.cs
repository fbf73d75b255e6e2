namespace Lumavale.UI;

/// <summary>Lets authored events send the background's camera to a place.</summary>
public sealed class UI3DBackgroundNotifier : Component
{
    public void SetLocation(int location) => UI3DBackground.Instance!.SetLocation(location);
}
