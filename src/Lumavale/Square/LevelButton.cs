using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.LevelFlow;
using Lumavale.Localisation;

namespace Lumavale;

/// <summary>Names the level that the player has reached, and leads to it.</summary>
public sealed class LevelButton : Component
{
    public required UILocLabelTextMesh Label { get; set; }

    public void Play() => GameFSM.FSM.ChangeState("Match3");

    protected override void OnStart()
    {
        if (Service.TryGet<GameSpecificMatch3Service>() is { } match3) Label.SetSubstituteStrings($"{match3.Match3Api.PlayerData.CurrentMatch3Level}");
    }
}
