using Lumavale.LevelFlow;
using Lumavale.Screens.Level;

namespace Lumavale.Screens.Hub;

/// <summary>Offers the pack of the player's price point, with some extra moves, when the player has run out of moves.</summary>
public sealed class BundleContinueOffer : ContinueOffer
{
    public required StoreBundle Bundle { get; set; }
    public required UILocLabelTextMesh Moves { get; set; }

    static PNL_EORLose Popup => UIPanel.UIPanelService.GetPanel<PNL_EORLose>(Match3PanelIDs.OutOfMovesPanel);

    public override bool TryShow()
    {
        var pricePoint = PNL_Store.CurrentPricePoint;
        if (!pricePoint.UseOutOfMovePack) return false;
        Bundle.Show(pricePoint.OutOfMovesPack.ToString());
        Moves.Set("Store_ExtraMoves", [LocSubstring.Number(Popup.IapMoves)]);
        return Bundle.IsOffered();
    }
}
