using Lumavale.Backend;
using Lumavale.Engine;
using Lumavale.Outside;
using Lumavale.Outside.Embedded;
using Lumavale.UI;

namespace Lumavale.Playtests;

/// <summary>
/// A player who touches anything at any time, on a <see cref="BadLine"/>. Their mood changes: at times they mostly do what a <see cref="Journey"/> would,
/// so that they get around. The seed also decides at which level and on which day of the week they begin.
/// </summary>
public sealed partial class CarelessPlayer(int actions, int seed) : IRobot
{
    const int Second = Playtest.FramesASecond; // all times are counted in frames

    /// <summary>
    /// Numbers of frames without a move: after the first the player acts sensibly, after the second the run has failed. The game is not restarted in between,
    /// because that could hide a dead end.
    /// </summary>
    const int LongestFolly = 90 * Second, LongestWithoutMove = 4 * LongestFolly;

    /// <summary>How often the hub is left alone, for the <see cref="RestWatchdog"/>s.</summary>
    const int FramesBetweenRests = 90 * Second;

    /// <summary>Number of frames without advice after which the player presses any button. It is longer than an advert.</summary>
    const int Patience = 35 * Second;

    const int CallsPerRestart = 60;

    /// <summary>Each is shortly before something opens. There are 13 of them and 7 days in a week, so 91 seeds begin at each level on every day.</summary>
    static readonly int[] firstLevels = [151, 1, 34, 6, 49, 14, 150, 18, 95, 1, 23, 130, 31];

    /// <summary>The share of the actions that are sensible.</summary>
    static readonly float[] moods = [0, 0, .2f, .7f, 1, 1];

    readonly Random chance = new(seed);
    readonly BadLine line = new(~seed); // draws other numbers than the player
    readonly Mishaps mishaps = new(seed);
    readonly Journey adviser = Journey.Adviser(seed);
    readonly Logbook logbook = new();
    HashSet<PanelID> openPanels = [];
    int actionsDone, lastMove, lastRest, lastSense, turnsMade, framesToRestart;
    bool isDeleted;

    /// <summary>The player and their level before a restart. After it, the same player must be there, and at no lower level.</summary>
    (string Id, int Level)? playerBeforeRestart;

    public string Fingerprint => logbook.Fingerprint;

    static (string Id, int Level) Player => (ServerService.User.UserData.UserMasterId, ServerService.User.CurrentMatch3Level);

    /// <summary>Called before the game's first frame.</summary>
    public Playtest Begin()
    {
        int level = firstLevels[(uint)seed % firstLevels.Length];
        int coins = Any([0, 1500, 40_000]);
        OutsideWorld.UtcNow = OutsideWorld.UtcNow.AddDays((uint)seed % 7);
        if (level > 1) EmbeddedBackend.Current!.EditDevicePlayer(player =>
        {
            // About as many weddings and stars as a player has at that level.
            player.Core.Level = level;
            player.Core.BeginWedding(level / 20);
            player.Inventory.SetBalance(Inventory.Stars, level % 20 + level / 10);
            player.Inventory.SetBalance(Inventory.Coins, coins);
        });
        EngineLog.Tell($"Seed {seed} begins at level {level} on a {OutsideWorld.UtcNow.DayOfWeek}");
        Display.Resize(540, 960);
        OutsideWorld.Called += Hear;
        return new(this,
            new LogWatchdog(IsProvoked), new WayOnWatchdog(), new BackendWatchdog(), new BalanceWatchdog(), new PrizeWatchdog(), new PurchaseWatchdog());
    }

    public IEnumerable<int> Play(Playtest test)
    {
        foreach (int frames in Live(test))
        {
            for (int waited = 0; waited < frames; waited++)
            {
                yield return 1;
                Look(test);
            }
        }
        EngineLog.Tell($"{logbook}\n{actionsDone} actions, {line.Faults} of {line.Calls} calls spoilt, fingerprint {Fingerprint}");
    }

    IEnumerable<int> Live(Playtest test)
    {
        while (actionsDone < actions)
        {
            float sense = Any(moods);
            // Some prizes take many wins in a row.
            int length = sense == 1 && chance.Next(6) == 0 ? 1500 : chance.Next(20, 400);
            int end = Math.Min(actions, actionsDone + length);
            while (actionsDone < end)
                foreach (int frames in test.Frame - lastMove > LongestFolly ? GetOn(test) : Act(test, sense)) yield return frames;
        }
        // The run ends in a hub at rest, wherever the player was.
        line.IsResting = true;
        Restart();
        lastMove = test.Frame;
        while (lastRest < lastMove)
            foreach (int frames in Sight.IsHubAtRest && Sight.TutorialStep == null ? Rest(test) : GetOn(test)) yield return frames;
    }

    bool CanRest => Sight.IsHubAtRest && PurchaseWatchdog.OpenOrders is [] && !line.IsSilent;

    IEnumerable<int> Act(Playtest test, float sense)
    {
        if (test.Frame - lastRest > FramesBetweenRests && CanRest) return Rest(test);
        bool isSensible = chance.NextSingle() < sense;
        var step = isSensible ? adviser.Advise(test) : null;
        // While a sensible player waits for the board they do no harm, so that levels are won.
        bool waitsForBoard = isSensible && step == null && Sight.IsInLevel;
        if (waitsForBoard && chance.Next(3) != 0) return [10];
        var (kind, gesture) = step != null ? ("sensible", step)
            : waitsForBoard ? Fidget()
            : Blunder();
        return Do(test, kind, gesture).Append(chance.Next(30) == 0 ? chance.Next(3 * Second) : chance.Next(12));
    }

    /// <summary>A sensible step, or any button when the adviser has known no step for a while.</summary>
    IEnumerable<int> GetOn(Playtest test)
    {
        if (test.Frame - lastMove > LongestWithoutMove) test.GiveUp($"For minutes no button has led to a move. There is {string.Join(", ", Touchable.All())}");
        if (Sight.IsHubAtRest && !ServerService.User.CoreData.QVLives.HasLives)
            return Do(test, "time away", Journey.StayAway(OutsideWorld.UtcNow.AddHours(1))).Append(Second);
        if (adviser.Advise(test) is { } step)
        {
            lastSense = test.Frame;
            return Do(test, "sensible", step).Append(20);
        }
        if (test.Frame - lastSense <= Patience || Touchable.All() is not [_, ..] buttons) return [10];
        return Do(test, "button", Any(buttons).Click()).Append(Second);
    }

    IEnumerable<int> Do(Playtest test, string kind, IEnumerable<int> gesture)
    {
        Count(test, kind);
        return gesture;
    }

    void Count(Playtest test, string kind)
    {
        actionsDone++;
        logbook.Note("Actions", kind);
        logbook.Witness($"{test.Frame} {Sight.Where} {Sight.Board?.GoalPiecesRemaining}");
        EngineLog.Info($"Frame {test.Frame}, {Sight.Where}: {kind}");
    }

    /// <summary>Leaves the hub alone, and spoils no calls meanwhile. Faults that are under way still happen, and the save here repeats one that was refused.</summary>
    IEnumerable<int> Rest(Playtest test)
    {
        bool wasResting = line.IsResting;
        line.IsResting = true;
        ServerService.User.SaveInBackground("A rest");
        int framesWaited = 0;
        while (framesWaited < RestWatchdog.RestFrames && Sight.IsHubAtRest)
        {
            yield return Second;
            framesWaited += Second;
        }
        line.IsResting = wasResting;
        if (!Sight.IsHubAtRest) yield break;
        lastRest = test.Frame;
        lastMove = Math.Min(test.Frame, lastMove + framesWaited); // a rest doesn't count as time without a move
    }

    void Look(Playtest test)
    {
        // The game ends itself after the account was deleted, or when it can't start.
        if (App.WantsToQuit && (isDeleted || !Sight.HasStarted)) Restart();
        else
        {
            framesToRestart--;
            if (framesToRestart == 0 && !line.IsResting && test.Frame - lastMove < LongestFolly)
            {
                Count(test, "restart after a call");
                Restart(isKilled: chance.Next(2) == 0);
            }
        }
        if (!Sight.HasStarted) return;
        if (playerBeforeRestart is { } last)
        {
            var now = Player;
            if (now.Id != last.Id) test.Report("A restart has made another player");
            else if (now.Level < last.Level) test.Report($"A restart has led from level {last.Level} back to {now.Level}");
            playerBeforeRestart = null;
        }
        int turns = Sight.Board?.TurnsMade ?? 0;
        if (turns > turnsMade) lastMove = test.Frame;
        turnsMade = turns;

        var panels = UIPanel.UIPanelService.ActivePanels;
        if (openPanels.SetEquals(panels)) return;
        foreach (var panel in panels.Except(openPanels)) logbook.Note("Panels", $"{panel}");
        openPanels = [.. panels];
    }

    /// <summary>
    /// True for errors that the player has caused. Purchases in a row can bring more saves than 15 seconds allow; too many saves over minutes, though, are
    /// the game's own fault, and reported. After a day away the endless leaderboard can't be read until the game has logged in again, and a day away during
    /// that login costs the call another attempt.
    /// </summary>
    bool IsProvoked(LogLine error)
    {
        if (line.Explains(error) || Mishaps.Explains(error)) return true;
        string text = error.Text;
        if (text.EndsWith("Store purchase failed due to UserCancelled", StringComparison.Ordinal)) return true;
        if (text.StartsWith("PlayFab call rate exceeded for call type EntityProfileUpdate in period(15 seconds)", StringComparison.Ordinal)) return true;
        if (!text.Contains("The session has expired", StringComparison.Ordinal)) return false;
        return text.StartsWith("Error received, retrying operation.: ", StringComparison.Ordinal)
            || text.StartsWith("Reading the endless leaderboard: ", StringComparison.Ordinal);
    }

    void Hear(string call)
    {
        if (!line.IsResting) mishaps.Hear(call);
        line.Hear(call);
        logbook.Note("Calls", call.Replace("Backend.", "").Replace("ExecuteFunction.", "").Replace("CommonFunctionModel.", ""));
        // The worst moment for a restart is while something is granted, paid or saved, so restarts come right after a call.
        if (Sight.HasStarted && chance.Next(CallsPerRestart) == 0) framesToRestart = chance.Next(1, 20);
        isDeleted |= call.EndsWith(DeleteAccount.FunctionName, StringComparison.Ordinal);
    }

    /// <summary>Restarts the game. Calls that are under way get no answer.</summary>
    /// <param name="isKilled">True to lose what the game writes only at its end.</param>
    void Restart(TimeSpan after = default, bool isKilled = false)
    {
        if (isDeleted) playerBeforeRestart = null;
        else if (Sight.HasStarted) playerBeforeRestart = Player;
        byte[]? oldPreferences = isKilled && File.Exists(Preferences.FileName) ? File.ReadAllBytes(Preferences.FileName) : null;
        Journey.Restart(() =>
        {
            if (oldPreferences != null) DataFolder.Write(Preferences.FileName, oldPreferences);
            OutsideWorld.UtcNow += after;
        });
        isDeleted = false;
        line.HasRestarted = true;
    }

    T Any<T>(IReadOnlyList<T> choices) => choices[chance.Next(choices.Count)];
}
