using Lumavale.Engine;
using Lumavale.Match3;

namespace Lumavale;

/// <summary>Plays one level without the rest of the game.</summary>
static class TestLevel
{
    const string Folder = "levels";

    [Option("Plays one level: its number in the game (12), or its file below content/levels (samples/ice)")]
    static void Level(string id)
    {
        var key = int.TryParse(id, out int number) ? $"{Folder}/main/{number:000}" : $"{Folder}/{id}";
        if (!Assets.Has<Match3Level>(key))
        {
            EngineLog.Error($"There is no level \"{id}\"");
            App.Quit();
            return;
        }
        var place = new SceneObject("Test level");
        Scenes.Keep(place);
        place.Add<Match3TestLevel>().TestLevel = Assets.Load<Match3Level>(key);
    }
}
