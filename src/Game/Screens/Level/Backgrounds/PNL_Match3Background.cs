using Lumavale.Match3.View;

namespace Lumavale.Screens.Level;

/// <summary>The garden behind the board. After some levels the player comes to the next one; over a hard level the evening falls.</summary>
public class PNL_Match3Background : PNL_BaseMatch3Panel
{
    public required UIImage BackgroundImg { get; set; }

    /// <summary>They follow the view library's own.</summary>
    public Picture[] FurtherGardens { get; set; } = [];

    public int LevelsInEach { get; set; } = 5;

    protected override void OnTurnOn()
    {
        base.OnTurnOn();
        int garden = Math.Max(0, CurrentLevelNumber - 1) / LevelsInEach % (FurtherGardens.Length + 1);
        BackgroundImg.Picture = garden == 0 ? Service.Get<Match3EffectsService>().Background : FurtherGardens[garden - 1];
    }
}
