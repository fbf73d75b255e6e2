using Lumavale.Meta;
using Lumavale.Services;

namespace Lumavale.Screens.Level;

/// <summary>
/// The moves that come with the pack below the popup of a level without moves. The pack may be delivered late, and the game may end at any moment, so they
/// are kept on this machine until the player runs out of moves again.
/// </summary>
static class PackMoves
{
    public static int PacksDue
    {
        get => Preferences.GetInt(Key);
        set
        {
            Preferences.Set(Key, value);
            Preferences.Save();
        }
    }

    static string Key => $"PacksWithMoves_{CoreAnalyticsEvents.PlayerId}";

    [AfterFirstScene]
    static void Init() => EventManager.Listen<StoreService.ProductDelivered>((_, delivered) =>
    {
        // The store sells the same pack without them. Of one that comes late nobody knows where it was bought.
        bool isForMoves = !delivered.IsRequested || PNL_EORLose.IsOutOfMoves && !UIPanel.UIPanelService.PanelIsActive(UIPanelIds.StorePopup);
        if (isForMoves && StoreSegmentationInfo.Instance.IsOutOfMovesPack(delivered.ProductId)) PacksDue++;
    });
}
