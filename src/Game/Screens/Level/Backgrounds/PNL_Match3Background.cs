using Lumavale.LevelFlow;
using Lumavale.Match3.View;

namespace Lumavale.Screens.Level;

/// <summary>The garden behind the board. The levels of each wedding have their own garden, and on hard levels it is evening.</summary>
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
