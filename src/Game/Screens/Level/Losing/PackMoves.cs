using Lumavale.Meta;
using Lumavale.Services;

namespace Lumavale.Screens.Level;

/// <summary>
/// Counts the packs that were bought for more moves in a level, and whose moves are still due. A pack can be delivered late, and the game can end at any time.
/// So the number is stored on this machine until the player runs out of moves again.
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
        // The same pack comes without moves when it is bought in the store. For one that is delivered late, nobody knows where it was bought, so it gets them.
        bool isForMoves = !delivered.IsRequested || (PNL_EORLose.IsOutOfMoves && !UIPanel.UIPanelService.PanelIsActive(UIPanelIds.StorePopup));
        if (isForMoves && StoreSegmentationInfo.Instance.IsOutOfMovesPack(delivered.ProductId)) PacksDue++;
    });
}
