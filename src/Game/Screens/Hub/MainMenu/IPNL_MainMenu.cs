namespace Lumavale.Screens.Hub;

/// <summary>The hub's main screen, as others see it.</summary>
public interface IPNL_MainMenu : IUIPanel
{
    /// <summary>Where what flies to the task button lands.</summary>
    SceneObject TaskButtonContainer { get; }

    /// <summary>How often the player has come back from a level.</summary>
    int HubVisitCounter { get; }

    void IncrementHubVisitCounter();

    /// <summary>Moves the bar on the task button from the count before the last task to the present one.</summary>
    Task PlayTaskBarFillAnim();

    void PlayTaskButtonSquidgeAnimation();

    /// <summary>What analytics calls the hub.</summary>
    string GetHubVariantName();

    void RefreshHub();

    /// <summary>Every <see cref="IHubWidget"/> shows how things stand now.</summary>
    void RefreshWidgets();

    void RefreshTaskButtonNotifier();

    void SetTaskButtonEnabled(bool isEnabled);

    void SetNewCoupleButtonEnabled(bool isEnabled);

    void SetComingSoonButtonEnabled(bool isEnabled);

    void SetInteractable(bool interactable);
}
