using System.Numerics;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Screens.Level;

namespace Lumavale.Events;

/// <summary>Shows over the board what the race's pieces have brought, in the look of the theme.</summary>
public sealed class RaceEventMatch3EffectPooler(RaceEventScriptable raceEvent)
{
    Match3PointFlyouts? flyouts;

    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    public void BoardCreated()
    {
        if (raceEvent.CurrentThemeInfo is not { GainPtsObj: { } template } theme) return;
        var targetIcon = theme.LoadPicture(theme.FlyoutSprite) ?? Match3.ViewLibrary.GetColourTileIcon(theme.RequiredColour);
        var screen = UIPanel.UIPanelService.GetPanel<PNL_Match3>(Match3PanelIDs.MainPanel);
        flyouts = new Match3PointFlyouts(template, screen.CascadePointsContainer, points => ((RaceEventMatch3Points)points).SetUpVisuals(targetIcon));
    }

    public void TileMatch(TileMatchEvent match)
    {
        if (Match3.BoardUI is { } board) flyouts?.ShowPointGain([.. match.Tiles.Select(tile => board.BoardToWorldPosition(tile.Position))], match.TileCount);
    }

    public void TileDestroyed(TileDestroyedEvent destroyed) => flyouts?.Gather(destroyed.TilePosition.AsVector2()); // already a place in the world

    public void Cleanup()
    {
        flyouts?.Cleanup();
        flyouts = null;
    }
}
