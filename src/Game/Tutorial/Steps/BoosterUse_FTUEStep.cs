using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Screens.Level;

namespace Lumavale.Tutorial;

/// <summary>Waits until the player has used the selected booster on one of the lit areas. The booster's own card says how.</summary>
public sealed class BoosterUse_FTUEStep : M3ComplexTileFTUEStep
{
    /// <summary>The booster that is selected again if the player has put it away; "" for none.</summary>
    public string boosterID = "";

    public override void AutoComplete()
    {
        if (boosterID == "Glove") SwapForPlayer(positionA, positionB);
        else Game.View.SetPendingTap(positionA);
    }

    protected override async Task Run(CancellationToken token)
    {
        await WaitForRest(token);
        var (view, board) = Game;
        var boosters = Service.Get<Match3BoosterService>();
        var card = Panels.GetPanel<PNL_M3_BoosterToolTip>(Match3PanelIDs.BoosterToolTip);
        view.SetRestrictedInputTiles([.. darkenatorMaskRectTilePositions.SelectMany(area => area.Cells()).Select(cell => board.Tiles[cell]).OfType<Tile>()]);
        ShowDarkenator();
        card.SetPNLDarkenatorEnabled(false);
        card.SetCanvasSortingLayer(PNL_FTUEDarkenator.Layer);
        bool isUsed = false;
        EventManager.Listen<M3_Play_BoosterBoardTapEvent>(OnUsed);
        try
        {
            while (!isUsed)
            {
                if (boosters.EnabledBooster == null)
                {
                    EngineLog.Error("No booster enabled!");
                    if (boosterID != "") boosters.SetEnabledBooster(boosterID);
                }
                await Wait.NextFrame(token);
            }
        }
        finally
        {
            EventManager.RemoveListener<M3_Play_BoosterBoardTapEvent>(OnUsed);
            card.SetCanvasSortingLayer(SortingLayer.Default);
            view.ClearRestrictedInputTiles();
        }

        void OnUsed(object sender, M3_Play_BoosterBoardTapEvent use) => isUsed = true;
    }
}
