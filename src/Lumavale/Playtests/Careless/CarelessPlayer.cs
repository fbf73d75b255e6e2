using Lumavale.Backend;
using Lumavale.Engine;
using Lumavale.Outside;
using Lumavale.Outside.Embedded;
using Lumavale.UI;

namespace Lumavale.Playtests;

/// <summary>
/// Somebody who touches anything at any time, on a <see cref="BadLine"/>. So that they get around, their mood changes: at times they mostly do
/// what a <see cref="Journey"/> would. The seed also says at which level and on which day of the week they begin.
/// </summary>
public sealed partial class CarelessPlayer(int actions, int seed) : IRobot
{
    const int Second = Playtest.FramesASecond;

    /// <summary>So long after the last move the player comes to their senses, and then must reach the next in time: no restart hides a dead end.</summary>
    const int LongestFolly = 90 * Second, LongestWithoutMove = 4 * LongestFolly;

    /// <summary>The hub is left alone about so often, for the <see cref="RestWatchdog"/>s.</summary>
    const int FramesBetweenRests = 90 * Second;

    /// <summary>Longer than an advert.</summary>
    const int Patience = 35 * Second;

    const int CallsPerRestart = 60;

    /// <summary>Shortly before something opens. Their number shares no factor with the days of a week, so 91 seeds have each on every day.</summary>
    static readonly int[] firstLevels = [151, 1, 34, 6, 49, 14, 150, 18, 95, 1, 23, 130, 31];

    /// <summary>The share of the actions that are sensible.</summary>
    static readonly float[] moods = [0, 0, .2f, .7f, 1, 1];

    readonly Random chance = new(seed);
    readonly BadLine line = new(~seed);
    readonly Mishaps mishaps = new(seed);
    readonly Journey adviser = Journey.Adviser(seed);
    readonly Logbook logbook = new();
    HashSet<PanelID> openPanels = [];
    int done, lastMove, lastRest, lastSense, turnsMade, framesToRestart;
    bool isDeleted;

    /// <summary>Who must be there again after a restart, and no lower.</summary>
    (string Id, int Level)? before;

    public string Fingerprint => logbook.Fingerprint;

    static (string Id, int Level) Player => (ServerService.User.UserData.UserMasterId, ServerService.User.CurrentMatch3Level);

    /// <summary>Before the game's first frame.</summary>
    public Playtest Begin()
    {
        int level = firstLevels[(uint)seed % firstLevels.Length], coins = Any([0, 1500, 40_000]);
        OutsideWorld.UtcNow = OutsideWorld.UtcNow.AddDays((uint)seed % 7);
        if (level > 1) EmbeddedBackend.Current!.EditDevicePlayer(player =>
        {
            player.Core.Level = level;
            player.Core.BeginWedding(level / 20);
            player.Inventory.SetBalance(Inventory.Stars, level % 20 + level / 10);
            player.Inventory.SetBalance(Inventory.Coins, coins);
        });
        EngineLog.Tell($"Seed {seed} begins at level {level} on a {OutsideWorld.UtcNow.DayOfWeek}");
        Display.Resize(540, 960);
        OutsideWorld.Called += Hear;
        return new(this, new LogWatchdog(IsProvoked), new WayOnWatchdog(), new BackendWatchdog(), new BalanceWatchdog(), new PrizeWatchdog(), new PurchaseWatchdog());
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
        EngineLog.Tell($"{logbook}\n{done} actions, {line.Faults} of {line.Calls} calls spoilt, fingerprint {Fingerprint}");
    }

    IEnumerable<int> Live(Playtest test)
    {
        while (done < actions)
        {
            float sense = Any(moods);
            // Some prizes take many wins in a row.
            int length = sense == 1 && chance.Next(6) == 0 ? 1500 : chance.Next(20, 400);
            for (int end = Math.Min(actions, done + length); done < end;)
                foreach (int frames in test.Frame - lastMove > LongestFolly ? GetOn(test) : Act(test, sense)) yield return frames;
        }
        // The last look is at a hub at rest, wherever the player was.
        line.IsResting = true;
        Restart();
        for (lastMove = test.Frame; lastRest < lastMove;)
            foreach (int frames in Sight.IsHubAtRest && Sight.TutorialStep == null ? Rest(test) : GetOn(test)) yield return frames;
    }

    IEnumerable<int> Act(Playtest test, float sense)
    {
        if (test.Frame - lastRest > FramesBetweenRests && Sight.IsHubAtRest && PurchaseWatchdog.OpenOrders is [] && !line.IsSilent) return Rest(test);
        bool isSensible = chance.NextSingle() < sense;
        var step = isSensible ? adviser.Advise(test) : null;
        // While a sensible player waits for the board they do no harm, so that levels are won.
        bool waitsForBoard = isSensible && step == null && Sight.IsInLevel;
        if (waitsForBoard && chance.Next(3) != 0) return [10];
        var (kind, gesture) = step != null ? ("sensible", step) : waitsForBoard ? Fidget() : Blunder();
        return Do(test, kind, gesture).Append(chance.Next(30) == 0 ? chance.Next(3 * Second) : chance.Next(12));
    }

    /// <summary>A sensible step; where the adviser has known none for a while, any button.</summary>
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
        return test.Frame - lastSense > Patience && Touchable.All() is [_, ..] buttons ? Do(test, "button", Any(buttons).Click()).Append(Second) : [10];
    }

    IEnumerable<int> Do(Playtest test, string kind, IEnumerable<int> gesture)
    {
        Count(test, kind);
        return gesture;
    }

    void Count(Playtest test, string kind)
    {
        done++;
        logbook.Note("Actions", kind);
        logbook.Witness($"{test.Frame} {Sight.Where} {Sight.Board?.GoalPiecesRemaining}");
        EngineLog.Info($"Frame {test.Frame}, {Sight.Where}: {kind}");
    }

    /// <summary>What is under way on the line still ends as it will. A save that was refused goes with the next one, which comes here.</summary>
    IEnumerable<int> Rest(Playtest test)
    {
        bool wasResting = line.IsResting;
        line.IsResting = true;
        ServerService.User.SaveInBackground("A rest");
        int waited = 0;
        for (; waited < RestWatchdog.RestFrames && Sight.IsHubAtRest; waited += Second) yield return Second;
        line.IsResting = wasResting;
        if (!Sight.IsHubAtRest) yield break;
        (lastRest, lastMove) = (test.Frame, Math.Min(test.Frame, lastMove + waited));
    }

    void Look(Playtest test)
    {
        // Whoever has deleted their account, or can't start the game, ends it.
        if (App.WantsToQuit && (isDeleted || !Sight.HasStarted)) Restart();
        else if (--framesToRestart == 0 && !line.IsResting && test.Frame - lastMove < LongestFolly)
        {
            Count(test, "restart after a call");
            Restart(isKilled: chance.Next(2) == 0);
        }
        if (!Sight.HasStarted) return;
        if (before is { } last)
        {
            var now = Player;
            if (now.Id != last.Id) test.Report("A restart has made another player");
            else if (now.Level < last.Level) test.Report($"A restart has led from level {last.Level} back to {now.Level}");
            before = null;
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
    /// The store also logs a purchase that the player has called off. And whoever buys three things in five seconds has their saves held back;
    /// saves that are too many over minutes are the game's own doing, and a finding. Who is away for a day again while the game logs in anew finds
    /// the endless mode's places as they were.
    /// </summary>
    bool IsProvoked(LogLine error) => line.Explains(error) || Mishaps.Explains(error)
        || error.Text.EndsWith("Store purchase failed due to UserCancelled", StringComparison.Ordinal)
        || error.Text.StartsWith("Reading the endless leaderboard: ", StringComparison.Ordinal) && error.Text.Contains("The session has expired", StringComparison.Ordinal)
        || error.Text.StartsWith("PlayFab call rate exceeded for call type EntityProfileUpdate in period(15 seconds)", StringComparison.Ordinal);

    void Hear(string call)
    {
        if (!line.IsResting) mishaps.Hear(call);
        line.Hear(call);
        logbook.Note("Calls", call.Replace("Backend.", "").Replace("ExecuteFunction.", "").Replace("CommonFunctionModel.", ""));
        // No moment is worse for an end than that in which something is granted, paid or saved.
        if (Sight.HasStarted && chance.Next(CallsPerRestart) == 0) framesToRestart = chance.Next(1, 20);
        isDeleted |= call.EndsWith(DeleteAccount.FunctionName, StringComparison.Ordinal);
    }

    /// <summary>Whatever is under way gets no answer.</summary>
    /// <param name="isKilled">The game doesn't get to write what it only writes at its end.</param>
    void Restart(TimeSpan after = default, bool isKilled = false)
    {
        if (isDeleted) before = null;
        else if (Sight.HasStarted) before = Player;
        byte[]? written = isKilled && File.Exists(Preferences.FileName) ? File.ReadAllBytes(Preferences.FileName) : null;
        Journey.Restart(() =>
        {
            if (written != null) DataFolder.Write(Preferences.FileName, written);
            OutsideWorld.UtcNow += after;
        });
        (isDeleted, line.HasRestarted) = (false, true);
    }

    T Any<T>(IReadOnlyList<T> choices) => choices[chance.Next(choices.Count)];
}
