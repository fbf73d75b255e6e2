using Lumavale.LevelFlow;
using Lumavale.Match3;
using static Lumavale.Events.IRaceEvent;

namespace Lumavale.Events;

/// <summary>The race in a level: the look of its pieces, the popup that explains them, and what they have brought.</summary>
public sealed partial class RaceEventScriptable
{
    RaceEventMatch3Observer? match3Observer;
    (TileColour Colour, RaceThemeConfig Theme)? overriddenTileColour;

    /// <summary>The pieces of the level that is being played, before the difficulty multiplies them.</summary>
    public int TemporaryPoints => match3Observer?.TemporaryPoints ?? 0;

    /// <summary>The multiplier of the last level that brought points.</summary>
    public int LastLevelMultiplier => match3Observer?.LastLevelMultiplier ?? 1;

    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    public override Task InitializeEventAsync()
    {
        match3Observer = new RaceEventMatch3Observer(this, new RaceEventMatch3EffectPooler(this));
        match3Observer.OnPreGainedPoints += points => OnPreGainedPoints?.Invoke(points);
        return base.InitializeEventAsync();
    }

    /// <summary>True for a plain piece of this colour that the player can see.</summary>
    public static bool IsFTUETile(BoardState board, Tile tile, TileColour colour)
    {
        if (tile is not StandardColour_Tile piece || piece.Colour != colour) return false;
        foreach (var cell in board.Cells.At(tile.Position))
            if (cell?.CellArchetype is Ivy_CellArchetype or Curtain_CellArchetype) return false;
        return true;
    }

    /// <summary>Gives the pieces the theme's look while the player is on the way to the goal, and takes it away otherwise.</summary>
    public void HandleTileSwap()
    {
        bool isRacing = Data is { EventIsActive: true, HasStartedEvent: true } && Data.RacePoints < CurrentGoal && IsCurrentThemeDownloaded;
        var theme = isRacing ? DownloadedTheme : null;
        if (theme == overriddenTileColour?.Theme) return;
        if (overriddenTileColour is { } before) Match3.ViewLibrary.RemoveColourIconOverride(before.Colour);
        overriddenTileColour = null;
        if (theme?.LoadPicture(theme.NewTileSprite) is not { } piece || theme.LoadPicture(theme.NewTileShadowSprite) is not { } shadow) return;
        Match3.ViewLibrary.OverrideColourIcon(theme.RequiredColour, piece, shadow);
        overriddenTileColour = (theme.RequiredColour, theme);
    }

    /// <summary>Shows which pieces count, at most once for each schedule.</summary>
    public async Task TryShowFTUE()
    {
        if (EventState != EventStates.Active || Match3.BoardController?.BoardState is not { } board || !IsCurrentThemeDownloaded) return;
        if (GetCurrentSchedule() is not { } schedule || Data.HasSeenScheduleMatch3FTUE.ContainsKey(schedule.ScheduleID)) return;
        var theme = DownloadedTheme!;
        if (board.TilesInPlay.Any(tile => IsFTUETile(board, tile, theme.RequiredColour))) await ShowPanelAsync(theme.FTUEPanelID);
        Data.HasSeenScheduleMatch3FTUE[schedule.ScheduleID] = true;
        QueueEventSave();
    }
}
