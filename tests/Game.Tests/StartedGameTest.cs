using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Tests;

namespace Lumavale;

/// <summary>The game after its start, with the first level on the screen.</summary>
public abstract class StartedGameTest : GameTest
{
    /// <param name="emptied">The keys of files of which nothing is left.</param>
    protected StartedGameTest(params string[] emptied)
    {
        ContentFolders.Open();
        if (emptied.Length > 0)
        {
            string[] folders = [.. Assets.Folders];
            Author([.. emptied.Select(file => (file, ""))]);
            foreach (string folder in folders) Assets.Mount(folder);
        }
        Assets.Load<Match3Settings>("match3/settings");
        var place = new SceneObject("Test level");
        Scenes.Keep(place);
        place.Add<Match3TestLevel>().TestLevel = Assets.Load<Match3Level>("levels/main/001");
        GameStart.Open();
        for (int i = 0; i < 1000 && FSM_Match3.FSM is not { CurrentState.Name: "PlayLevel" }; i++) Step();
        Step(60);
    }
}
