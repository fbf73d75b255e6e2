namespace Lumavale.Backend;

/// <summary>The way to the backend and to the signed-in player.</summary>
public interface IServerService : IService
{
    IQVUser User { get; }

    /// <summary>The clock that countdowns go by: the player can't set it.</summary>
    DateTime ServerTimeUTCNow => DateTime.UtcNow;

    /// <summary>Keeps the player from pressing anything until <see cref="HidePurchaseBlocker"/> was called as often as this.</summary>
    void ShowPurchaseBlocker();

    void HidePurchaseBlocker();
}
