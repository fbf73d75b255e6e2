using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Debugging;

/// <summary>Makes the game play by itself in every level that is begun, or loads all levels at once. It is part of the level's screen.</summary>
public sealed class StressTestControl : Component
{
    public required UIToggle PlaysItself { get; set; }

    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    public void UI_TogglePlay() => Match3.ToggleAI(PlaysItself.Value, AIMoveSearchType.BestForGoal);

    public void UI_LoadAllLevels() => Match3.RunStressTest();

    protected override void OnEnable() => PlaysItself.Show(Match3.SimulateAIStrategy);
}
