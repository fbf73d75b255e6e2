using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Tests;

namespace Lumavale;

/// <summary>The game after its start, with the first level on the screen.</summary>
public abstract class StartedGameTest : GameTest
{
    protected StartedGameTest()
    {
        ContentFolders.Open();
        var place = new SceneObject("Test level");
        Scenes.Keep(place);
        place.Add<Match3TestLevel>().TestLevel = Assets.Load<Match3Level>("levels/main/001");
        GameStart.Open();
        for (int i = 0; i < 1000 && FSM_Match3.FSM is not { CurrentState.Name: "PlayLevel" }; i++) Step();
        Step(60);
    }
}
