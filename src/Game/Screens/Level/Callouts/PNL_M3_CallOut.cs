using Lumavale.LevelFlow;

namespace Lumavale.Screens.Level;

/// <summary>Celebrates a won level, and closes when its opening animation has ended. A touch ends it early.</summary>
public sealed class PNL_M3_CallOut : UIPanel
{
    /// <summary>Images of the prize: stars for a level, trophies for a round of the endless mode.</summary>
    public required UIImage[] Prizes;
    public required Picture Star, Trophy;

    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    public void UI_TapToSkip() => Match3.SkipLevelComplete();

    protected override void OnTurnOn()
    {
        foreach (var prize in Prizes) prize.Picture = Match3.Match3Api.PlayerData is IEndlessPlayerData { InEndlessMode: true } ? Trophy : Star;
    }
}
