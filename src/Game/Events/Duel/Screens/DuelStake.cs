/*
 * Works out what a win is worth in the duel from difficulty and earlier attempts, and shows it
 * only if it is more than zero.
 */
using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>The cupcakes that a win at this attempt would bring.</summary>
public sealed class DuelStake : Component, IAttemptStake
{
    public required UILocLabelBase cupcakeCount;

    public bool TryShow(Match3LevelDifficulty difficulty, int attempts)
    {
        var duel = RealtimeEventService.Find<VersusEventScriptable>();
        bool hasLevelBegun = FSM_Match3.InMatch3 && FSM_Match3.FSM.IsInState(Match3States.PlayLevel);
        // During play the level's own flag decides; before it, the duel must be active at this
        // moment.
        bool counts = duel is { HasDownloadedTheme: true } && (hasLevelBegun ? duel.Match3InEvent : duel.EventState == IVersusEvent.EventStates.Active);
        int points = counts ? duel!.GetDifficultyAttemptPoints(difficulty, attempts) : 0;
        cupcakeCount.Set("Lottery_TokensAdded", [LocSubstring.Number(points)]); // reads "+3"
        // Without points the object hides itself, and the returned false makes DuelRetryLine hide
        // its label too.
        Object.SetActive(points > 0);
        return points > 0;
    }
}
