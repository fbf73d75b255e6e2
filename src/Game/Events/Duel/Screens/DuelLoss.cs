/*
 * Adds the points that this level can still bring to the player's score and sets the sum against
 * the opponent's last cached score, but gives null, and so no block, without a themed duel or
 * points to gain.
 */
using Lumavale.LevelFlow;
using Lumavale.Screens.Level;

namespace Lumavale.Events;

/// <summary>How the duel would stand if this level were won.</summary>
public sealed class DuelLoss : LossBlock
{
    public required SceneObject ProgressContainer { get; set; }
    public required TimerDisplay Timer { get; set; }

    UI_VersusProgress? spawnedVersusProgressObject;

    public override LossKind Kind => LossKind.Versus;

    public override LocSubstring? TryShow()
    {
        if (RealtimeEventService.Find<VersusEventScriptable>() is not { DownloadedTheme: { } theme } duel) return null;
        int points = duel.GetCurrentLevelPotentialPoints(Service.Get<GameSpecificMatch3Service>().BoardController!.Level.Difficulty);
        if (points <= 0) return null;
        // The theme's object is loaded and placed on the first showing and then kept, so later
        // calls only fill it anew and don't stack copies in the container.
        spawnedVersusProgressObject ??= Assets.Load<SceneObject>(theme.EndOfRoundLossObject).Instantiate(ProgressContainer).Get<UI_VersusProgress>()!;
        spawnedVersusProgressObject.Setup(duel.Data.VersusPoints + points, duel.LastAIScore, duel.FakePlayerSeed);
        if (duel.IsCompetitionOver) Timer.SetTextDirectly(new LocID("Countdown_Finished"));
        else Timer.SetDuration(duel.CurrentCompetitionTimeRemaining);
        return new LocSubstring(theme.LosePointsLoc) { locSubstringsForLocId = [LocSubstring.Number(points)] };
    }
}
