namespace Lumavale.Framework;

/// <summary>Tells the player that the game could not start, and lets them try again or leave. It needs no service for that.</summary>
public sealed class StartFailure : Component
{
    /// <summary>Switched off until there is something to tell.</summary>
    public required SceneObject Card { get; set; }

    protected override void OnCreate() => GameFrameworkBootstrapper.StartFailed += _ =>
    {
        if (Card.Exists()) Card.SetActive(true);
    };

    public void TryAgain() => GameStart.Restart();

    public void Quit() => App.Quit();
}
