namespace Lumavale.Screens.Hub;

/// <summary>What other features may do with the hub's main screen.</summary>
public interface IPNL_MainMenu : IUIPanel
{
    /// <summary>The target of what flies to the task button.</summary>
    SceneObject TaskButtonContainer { get; }

    /// <summary>Number of returns from a level since the game started.</summary>
    int HubVisitCounter { get; }

    void IncrementHubVisitCounter();

    /// <summary>Moves the bar on the task button from the count before the last task to the present one.</summary>
    Task PlayTaskBarFillAnim();

    void PlayTaskButtonSquidgeAnimation();

    /// <summary>What analytics calls the hub.</summary>
    string GetHubVariantName();

    void RefreshHub();

    /// <summary>Brings every <see cref="IHubWidget"/> up to date.</summary>
    void RefreshWidgets();

    void RefreshTaskButtonNotifier();

    void SetTaskButtonEnabled(bool isEnabled);

    void SetNewCoupleButtonEnabled(bool isEnabled);

    void SetComingSoonButtonEnabled(bool isEnabled);

    void SetInteractable(bool interactable);
}
