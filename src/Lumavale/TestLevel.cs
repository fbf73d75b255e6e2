using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Match3.View;

namespace Lumavale;

/// <summary>Plays levels without the rest of the game: one, and after each that is won the next one.</summary>
static class TestLevel
{
    const string Folder = "levels";

    [Option("Ends --autoplay after this many levels")]
    internal static int Games = 0;

    [Option("Plays one level: its number in the game (12), or its file below content/levels (samples/ice)")]
    static void Level(string id)
    {
        string key = int.TryParse(id, out int number) ? $"{Folder}/main/{number:000}" : $"{Folder}/{id}";
        if (!Assets.Has<Match3Level>(key)) throw new FormatException("There is no such level");
        Assets.Load<Match3Settings>("match3/settings").SetAsInstance(); // the level needs them to check itself while it loads
        var place = new SceneObject("Test level");
        Scenes.Keep(place);
        place.Add<Match3TestLevel>().TestLevel = Assets.Load<Match3Level>(key);
        EventManager.Listen<LevelCompleteEvent>((_, end) =>
        {
            if (end.CompleteState == Match3GameState.GameWon) GoOn();
        });
    }

    [Option("Lets the game play by itself. With --level, it goes on to the next level after a loss, too")]
    static void Autoplay()
    {
        int games = 0;
        EventManager.Listen<GameStartupCompleteEvent>(() =>
        {
            var autoplay = Service.Get<AutoplayService>();
            autoplay.AutoplayMode = AutoplayModes.Tasks;
            autoplay.StartAutoplay();
        });
        EventManager.Listen<LevelCompleteEvent>((_, end) =>
        {
            bool isWon = end.CompleteState == Match3GameState.GameWon;
            string result = isWon ? $"won with {Service.Get<Match3Service>().BoardController!.TurnsRemaining} moves left" : "lost";
            games++;
            EngineLog.Tell($"{games}. {end.Level.Name}: {result} ({GC.GetTotalMemory(forceFullCollection: true) >> 10} KB)");
            if (games == Games) QuitOnceSaved().Forget("Saving the last win");
            else if (!isWon) GoOn();
        });
    }

    /// <summary>Waits a frame before it looks, because a win is reported right after it is announced.</summary>
    static async Task QuitOnceSaved()
    {
        await Wait.NextFrame();
        try { await Service.Get<GameSpecificMatch3Service>().WaitMatch3ResultsSaved(); }
        finally { App.Quit(); }
    }

    /// <summary>Goes to the next level of the same folder, and from the last one to the first.</summary>
    static void GoOn()
    {
        if (Match3TestLevel.Instance is not { TestLevel: { } played } place) return;
        var levels = Assets.Keys<Match3Level>(played.Key[..played.Key.LastIndexOf('/')]).ToList();
        place.TestLevel = Assets.Load<Match3Level>(levels[(levels.IndexOf(played.Key) + 1) % levels.Count]);
    }
}
