using Lumavale.Backend;
using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.LevelFlow;
using Lumavale.Outside;

namespace Lumavale.Playtests;

/// <summary>
/// A new player who wins a number of levels, some each day, and takes part in all that opens on the way. After the game's last level they go on into the
/// endless mode. They only use the pointer, and while they are away the clock is set forward.
/// </summary>
public sealed partial class Journey(int levels, int seed) : IRobot
{
    const int LevelsADay = 8, RoundsADay = 4;

    const string Win = "Match3/EndOfRound:UI_ClaimButtonClicked", Loss = "Match3/Retry:UI_Retry";

    /// <summary>Frames between two looks at the screen. The player acts when two looks in a row find the same thing to do.</summary>
    const int FramesBetweenLooks = 12;

    /// <summary>The run fails after this many frames without anything to do, or without a move on the board.</summary>
    const int LongestWait = 60 * Playtest.FramesASecond, LongestWithoutMove = 15 * LongestWait;

    /// <summary>The run fails after this many losses of one level in a row.</summary>
    const int MostLosses = 40;

    /// <summary>
    /// Days in the endless mode: the one that reaches it and a whole week, and then more until the rest of the itinerary has come. Only these later days are
    /// long enough for the party quest.
    /// </summary>
    const int FewestEndlessDays = 8, MostEndlessDays = 30;

    /// <summary>From each of these levels on the player is tired, and moves at random, until no life is left. Then they wait, pay, or watch an advert.</summary>
    static readonly int[] tiringLevels = [36, 60, 101];

    readonly Random chance = new(seed);
    readonly Itinerary itinerary = new();
    readonly Mishaps mishaps = new(seed);

    /// <summary>How often each button was pressed since the last level began.</summary>
    readonly Dictionary<SceneObject, int> presses = [];
    int lastMove, losses, winsAtDawn, endlessDays, timesWithoutLives;
    bool hadLives = true;

    public bool IsSparedMishaps { get; init; }

    static int Level => ServerService.User.CurrentMatch3Level;

    static Lives Lives => ServerService.User.CoreData.QVLives;

    int Wins => itinerary.Count(Win);

    bool IsWholeGame => levels >= Service.Get<GameSpecificMatch3Service>().settings.Match3AssetLoader!.GetCurrentMainTrack()!.LevelCount;

    bool WantsToPlay
    {
        get
        {
            bool hasLevelsLeft = Level <= levels;
            int winsADay = hasLevelsLeft || endlessDays >= FewestEndlessDays ? LevelsADay : RoundsADay;
            return Wins < winsAtDawn + winsADay && (hasLevelsLeft || IsWholeGame);
        }
    }

    bool NeedsLives => Sight.IsHubAtRest && WantsToPlay && !Lives.HasLives;

    bool WantsToBuy => Level >= 12 && itinerary.Count(Itinerary.Purchase) == 0;

    bool LooksAround => Wins % 4 == 0;

    bool IsTired => timesWithoutLives < tiringLevels.Count(level => level <= Level) && !Lives.HasInfiniteLives;

    public IEnumerable<int> Play(Playtest test)
    {
        OutsideWorld.Called += itinerary.Note;
        if (!IsSparedMishaps) OutsideWorld.Called += mishaps.Hear;
        for (int day = 1; ; day++)
        {
            foreach (int frames in PlayOneSitting(test)) yield return frames;
            if (day == 1)
                foreach (int frames in MakeDetours(test).Concat(TrySwitches(test))) yield return frames;
            EngineLog.Tell($"Day {day}, frame {test.Frame}: level {Level}, wedding {ServerService.User.CurrentWeddingId + 1}, {Coins} coins");
            if (Level > levels)
            {
                if (!IsWholeGame) break;
                endlessDays++;
                if (endlessDays >= (itinerary.Missing.Any() ? MostEndlessDays : FewestEndlessDays)) break;
            }
            foreach (int frames in StayAway(until: OutsideWorld.UtcNow.Date.AddHours(24 + chance.Next(8, 21)))) yield return frames;
            winsAtDawn = Wins;
        }
        EngineLog.Tell($"Journey: {Wins} wins, {itinerary}");
        if (IsWholeGame && itinerary.Missing.Any()) test.Report($"Never met: {string.Join(", ", itinerary.Missing)}");
    }

    /// <summary>Plays until the player wants nothing more and has left the hub alone for a while.</summary>
    IEnumerable<int> PlayOneSitting(Playtest test)
    {
        int lastAction = test.Frame;
        lastMove = test.Frame;
        string? before = null;
        while (true)
        {
            yield return FramesBetweenLooks;
            if (Sight.IsHubAtRest || (Sight.HasStarted && Shows("Match3/OutOfLives"))) CountLives();
            var (what, gesture) = Choose(test);
            bool isSettled = what == before;
            before = what;
            if (mishaps.IsCreditLate)
            {
                // The player was told that the purchase will come by itself.
                foreach (int frames in StayAway(until: OutsideWorld.UtcNow.AddDays(1))) yield return frames;
                mishaps.IsCreditLate = false;
            }
            else if (gesture != null && isSettled)
            {
                EngineLog.Info($"Frame {test.Frame}: {what}");
                foreach (int frames in gesture) yield return frames;
                lastAction = test.Frame;
                before = null;
            }
            else if (NeedsLives && test.Frame - lastAction > RestWatchdog.RestFrames)
            {
                foreach (int frames in StayAway(until: OutsideWorld.UtcNow.AddHours(1))) yield return frames;
                lastAction = test.Frame;
            }
            // Twice the time, because the hub comes to rest only some time after the last action.
            else if (Sight.IsHubAtRest && !WantsToPlay && test.Frame - lastAction > 2 * RestWatchdog.RestFrames) yield break;

            if (test.Frame - lastAction > LongestWait) test.GiveUp($"No way on. Of {string.Join(", ", Touchable.All())} the {nameof(Wishes)} name nothing");
            else if (losses == MostLosses) test.GiveUp($"This level has been lost {losses} times in a row");
            else if (test.Frame - lastMove > LongestWithoutMove) test.GiveUp($"The screens lead round in a circle, last by {what}");
        }
    }

    /// <summary>What to do now, and a name for it. The gesture does nothing before it is enumerated.</summary>
    (string? What, IEnumerable<int>? Gesture) Choose(Playtest test)
    {
        if (Sight.AskedGesture is { } asked) return ($"The tutorial at {Sight.TutorialStep}", asked);
        var buttons = Touchable.All();
        var wanted = from wish in Wishes
                     from button in buttons.OrderBy(button => presses.GetValueOrDefault(button.Object))
                     where wish.Means(button) && presses.GetValueOrDefault(button.Object) < wish.Times
                     where wish.When == null || (Sight.HasStarted && wish.When(button))
                     select (Button: button, wish.Seconds);
        if (wanted.FirstOrDefault() is ({ } first, var seconds)) return (first.Name, Press(first).Append(seconds * Playtest.FramesASecond));
        if (Sight.TutorialStep == null && Sight.WaitingBoard is { } board && IsInReach(board)) return ("A move", Move(test, board));
        return (What: null, Gesture: null);
    }

    void CountLives()
    {
        if (hadLives && !Lives.HasLives) timesWithoutLives++;
        hadLives = Lives.HasLives;
    }

    IEnumerable<int> Press(Touchable button)
    {
        presses[button.Object] = presses.GetValueOrDefault(button.Object) + 1;
        itinerary.Note(button.Name);
        losses = button.Name switch { Win => 0, Loss => losses + 1, _ => losses };
        foreach (int frames in button.Click()) yield return frames;
    }

    /// <param name="meanwhile">Runs while the game is stopped.</param>
    public static void Restart(Action? meanwhile = null)
    {
        FrameLoop.Stop();
        meanwhile?.Invoke();
        FrameLoop.Start();
        GameStart.Open();
    }

    /// <summary>Hides the window and sets the clock forward. The game goes on without a restart, which would hide what it leaks.</summary>
    public static IEnumerable<int> StayAway(DateTime until)
    {
        App.SetFocus(false);
        yield return Playtest.FramesASecond;
        App.SetPaused(true);
        OutsideWorld.UtcNow = until;
        App.SetPaused(false);
        App.SetFocus(true);
    }
}
