using Lumavale.LevelFlow;
using Lumavale.Match3.View;

namespace Lumavale.Screens.Level;

/// <summary>The garden behind the board. Each wedding's stretch of levels has its own; over a hard level the evening falls.</summary>
public class PNL_Match3Background : PNL_BaseMatch3Panel
{
    public required UIImage BackgroundImg { get; set; }

    protected override void OnTurnOn()
    {
        base.OnTurnOn();
        BackgroundImg.Picture = FSM_Match3.EventBackground?.Invoke()
            ?? Assets.Load<LevelGardens>("level/gardens").For(CurrentLevelNumber) ?? Service.Get<Match3EffectsService>().Background;
    }
}
