namespace Lumavale.UI;

/// <summary>Saves a picture of the screen in the data folder when its method is called.</summary>
[NotPatchable]
public sealed class Screenshot : Component
{
    public void CaptureScreenshot()
    {
        string file = Path.Combine(DataFolder.Path, $"Screenshot_{DateTime.Now:yyyyMMdd_HHmmss}.png");
        EngineLog.Info($"Screenshot saving to: {file}");
        Display.Save(file);
    }
}
