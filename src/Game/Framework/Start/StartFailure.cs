namespace Lumavale.Framework;

/// <summary>Tells the player that the game could not start, and lets them try again or leave. It needs no service for that.</summary>
public sealed class StartFailure : Component
{
    public required UIPanel Popup { get; set; }

    protected override void OnCreate()
    {
        Popup.Init();
        Popup.Show();
    }

    public void TryAgain() => GameStart.Restart();

    public void Quit() => App.Quit();
}
