using Lumavale.Backend;
using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.LevelFlow;
using Lumavale.Outside;

namespace Lumavale.Playtests;

/// <summary>
/// A new player who wins so many levels, some each day, and takes part in all that opens on the way; whoever wins the last one goes on into the
/// endless mode. They touch the game with the pointer alone, and change nothing else but the clock while they are away.
/// </summary>
public sealed partial class Journey(int levels, int seed) : IRobot
{
    const int LevelsADay = 8, RoundsADay = 4;

    const string Win = "Match3/EndOfRound:UI_ClaimButtonClicked", Loss = "Match3/Retry:UI_Retry";

    /// <summary>The screen is looked at so often, and acted on when it offers the same twice.</summary>
    const int FramesBetweenLooks = 12;

    /// <summary>Without anything to do, and without a move on the board.</summary>
    const int LongestWait = 60 * Playtest.FramesASecond, LongestWithoutMove = 15 * LongestWait;

    /// <summary>Of one level, in a row.</summary>
    const int MostLosses = 40;

    /// <summary>The endless mode is played for a week, and then in long sittings, as the party quest needs them, until the rest of the itinerary has come.</summary>
    const int FewestEndlessDays = 8, MostEndlessDays = 30;

    /// <summary>From each of these levels on the player is tired, and moves at random, until no life is left. Then they wait, pay, or watch an advert.</summary>
    static readonly int[] tiringLevels = [36, 60, 101];

    readonly Random chance = new(seed);
    readonly Itinerary itinerary = new();
    readonly Mishaps mishaps = new(seed);

    /// <summary>Since the last level has begun.</summary>
    readonly Dictionary<SceneObject, int> presses = [];
    int lastMove, losses, winsAtDawn, endlessDays, timesWithoutLives;
    bool hadLives = true;

    /// <summary>They are spared all <see cref="Mishaps"/>.</summary>
    public bool IsLucky { get; init; }

    static int Level => ServerService.User.CurrentMatch3Level;

    static Lives Lives => ServerService.User.CoreData.QVLives;

    int Wins => itinerary.Count(Win);

    bool IsWholeGame => levels >= Service.Get<GameSpecificMatch3Service>().settings.Match3AssetLoader!.GetCurrentMainTrack()!.LevelCount;

    bool WantsToPlay => Wins < winsAtDawn + (Level <= levels || endlessDays >= FewestEndlessDays ? LevelsADay : RoundsADay) && (Level <= levels || IsWholeGame);

    bool WantsToBuy => Level >= 12 && itinerary.Count(Itinerary.Purchase) == 0;

    bool LooksAround => Wins % 4 == 0;

    bool IsTired => timesWithoutLives < tiringLevels.Count(level => level <= Level) && !Lives.HasInfiniteLives;

    public IEnumerable<int> Play(Playtest test)
    {
        OutsideWorld.Called += itinerary.Note;
        if (!IsLucky) OutsideWorld.Called += mishaps.Hear;
        for (int day = 1; ; day++)
        {
            foreach (int frames in PlayOneSitting(test)) yield return frames;
            if (day == 1)
                foreach (int frames in MakeDetours(test).Concat(TrySwitches(test))) yield return frames;
            EngineLog.Tell($"Day {day}, frame {test.Frame}: level {Level}, wedding {ServerService.User.CurrentWeddingId + 1}, {Coins} coins");
            if (Level > levels && (!IsWholeGame || ++endlessDays >= (itinerary.Missing.Any() ? MostEndlessDays : FewestEndlessDays))) break;
            foreach (int frames in StayAway(until: OutsideWorld.UtcNow.Date.AddHours(24 + chance.Next(8, 21)))) yield return frames;
            winsAtDawn = Wins;
        }
        EngineLog.Tell($"Journey: {Wins} wins, {itinerary}");
        if (IsWholeGame && itinerary.Missing.Any()) test.Report($"Never met: {string.Join(", ", itinerary.Missing)}");
    }

    /// <summary>Until the player wants nothing more, and has left the hub alone for a while.</summary>
    IEnumerable<int> PlayOneSitting(Playtest test)
    {
        int lastAction = lastMove = test.Frame;
        for (string? before = null; ; )
        {
            yield return FramesBetweenLooks;
            if (Sight.IsHubAtRest || Sight.HasStarted && Shows("Match3/OutOfLives")) CountLives();
            var (what, gesture) = Choose(test);
            bool isSettled = what == before;
            before = what;
            if (mishaps.IsCreditLate)
            {
                // What was paid for comes by itself, they were told.
                foreach (int frames in StayAway(until: OutsideWorld.UtcNow.AddDays(1))) yield return frames;
                mishaps.IsCreditLate = false;
            }
            else if (gesture != null && isSettled)
            {
                EngineLog.Info($"Frame {test.Frame}: {what}");
                foreach (int frames in gesture) yield return frames;
                (lastAction, before) = (test.Frame, null);
            }
            else if (Sight.IsHubAtRest && WantsToPlay && !Lives.HasLives && test.Frame - lastAction > RestWatchdog.RestFrames)
            {
                foreach (int frames in StayAway(until: OutsideWorld.UtcNow.AddHours(1))) yield return frames;
                lastAction = test.Frame;
            }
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
                     where wish.Means(button) && presses.GetValueOrDefault(button.Object) < wish.Times && (wish.When == null || Sight.HasStarted && wish.When(button))
                     select (Button: button, wish.Seconds);
        if (wanted.FirstOrDefault() is ({ } first, var seconds)) return (first.Name, Press(first).Append(seconds * Playtest.FramesASecond));
        return Sight.TutorialStep == null && Sight.WaitingBoard is { } board && IsInReach(board) ? ("A move", Move(test, board)) : (null, null);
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

    /// <param name="meanwhile">Done while no game runs.</param>
    public static void Restart(Action? meanwhile = null)
    {
        FrameLoop.Stop();
        meanwhile?.Invoke();
        FrameLoop.Start();
        GameStart.Open();
    }

    /// <summary>The window is hidden meanwhile: a restart would also rid the game of all that it has leaked.</summary>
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
