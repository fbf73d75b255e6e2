using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.LevelFlow;
using Lumavale.Screens.Hub;
using Lumavale.Screens.Level;
using Lumavale.UI;

namespace Lumavale.Benchmarks;

/// <summary>
/// All frames from the press on "play" to a board that takes input. They run without a pause, so the length of the transition doesn't count, but the garbage
/// collection during it does.
/// </summary>
class PlayToBoard : HubFrame
{
    public override string Name => "level: from play to a board that can be touched";

    protected virtual int Runs => 9;

    public override (double Microseconds, double Bytes, double? Ratio) Measure(TimeSpan time)
    {
        double bytes = 0;
        var times = Enumerable.Range(0, Runs).Select(_ => RunOnce(Run, out bytes)).ToList();
        return (Median(times), bytes, null);
    }

    public override void Prepare()
    {
        base.Prepare();
        if (FSM_Match3.InMatch3) FSM_Match3.Leave();
        for (int i = 0; i < 400; i++) FrameLoop.Step(1 / 60f);
        FSM_HubWorld.FSM.ChangeState(HubStates.HubWorldPregame);
        for (int i = 0; i < 60; i++) FrameLoop.Step(1 / 60f);
    }

    public override int Run()
    {
        UIPanel.UIPanelService.GetPanel<PNL_PreGame>(Match3PanelIDs.PlayPanel).UI_StartLevel();
        StepUntil(() => Service.Get<GameSpecificMatch3Service>().BoardUI?.MoveInputAllowed() == true);
        return 1;
    }
}
