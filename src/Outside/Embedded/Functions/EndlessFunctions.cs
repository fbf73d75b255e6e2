namespace Lumavale.Outside.Embedded;

/// <summary>A week of the endless mode: joining it, scoring, and its prize.</summary>
static class EndlessFunctions
{
    const int NotPlaying = -1;

    /// <summary>A round that is won after the week's end scores nothing.</summary>
    public static void WinRound(FunctionCall call, int stars)
    {
        var player = call.Player;
        var core = player.Core;
        core.EndlessRound = checked(core.EndlessRound + 1);
        // Only a wrong clock can have let the player join a week beyond the next one.
        if (core.EndlessVersion > EndlessBoard.VersionAt(call.Backend.Now) + 1) core.EndlessVersion = EndlessBoard.VersionAt(call.Backend.Now);
        if (!new EndlessBoard(call.Backend, core.EndlessVersion).IsRunning) call.Updates["EndlessClaimableUpdate"] = true;
        else player.SetStatistic(EndlessBoard.Statistic, checked(player.Statistic(EndlessBoard.Statistic) + stars), core.EndlessVersion);
    }

    /// <summary>Does nothing for a player who is in a week already: a new start would cost the score or the prize.</summary>
    [Function]
    static void StartEndlessMode(FunctionCall call)
    {
        var core = call.Player.Core;
        if (core.EndlessVersion != NotPlaying) return;
        core.EndlessVersion = EndlessBoard.VersionAt(call.Backend.Now);
        core.EndlessRound = 1;
        call.Player.SetStatistic(EndlessBoard.Statistic, 0, core.EndlessVersion);
    }

    [Function]
    static void ClaimEndlessMode(FunctionCall call)
    {
        var player = call.Player;
        var core = player.Core;
        if (core.EndlessVersion == NotPlaying) throw new Refusal("The player is not in the endless mode");
        var board = new EndlessBoard(call.Backend, core.EndlessVersion);
        if (board.IsRunning && !call.Arguments.Flag("debugForceClaim")) throw new Refusal("The week is not over yet");
        if (board.IsRunning) call.RequireDeveloper();

        int place = board.Ranking(player.Stored, evenWithoutScore: true).FindIndex(entry => entry.PlayFabId == player.Stored.Id);
        // A developer may claim a running week several times.
        if (call.Backend.Title.Find($"{ItemIds.EndlessModeBundlePrefix}{place}") is { } pack
            && (board.IsRunning || player.FirstTime(EndlessBoard.Statistic, $"{core.EndlessVersion}")))
        {
            call.Give(pack.ItemId);
            call.Result["grantedPack"] = pack.ItemId;
        }
        call.Result["allowClientClaim"] = false;
        core.PreviousEndlessVersion = core.EndlessVersion;
        core.EndlessVersion = NotPlaying;
        core.EndlessRound = NotPlaying;
    }
}
