namespace Lumavale.Match3.View;

// Pieces that a goal counts fly to it from the board, and the goal's number on the screen changes when they arrive. The looks only say where a flight starts.
public sealed partial class BoardUI
{
    /// <summary>
    /// Pieces whose icons have left before the goals have counted them. Goals count a tile when it has left the board, but its icon leaves as the tile
    /// begins to go.
    /// </summary>
    readonly HashSet<(object Piece, GoalTarget Target)> sentAhead = [];

    /// <summary>Changes the number of the first goal that still takes the piece, without a flight and before the goal has counted it.</summary>
    internal void CountWithoutFlyout(object piece)
    {
        var targets = boardController.Goals.Select(goal => piece is Cell cell ? goal.GetTarget(cell) : goal.GetTarget((Tile)piece)).OfType<GoalTarget>();
        if (targets.FirstOrDefault(WantsPiece) is { } first && sentAhead.Add((piece, first))) SendToGoals<Tile>(null, first);
    }

    void SendAhead(ActiveTileView view)
    {
        var targets = boardController.Goals.Select(goal => goal.GetTargetOfRemoved(view.Piece)).OfType<GoalTarget>();
        SendToGoals(view, [.. targets.Where(target => sentAhead.Add((view.Piece, target)))]);
    }

    void OnGoalCounted(GoalTarget target, object piece)
    {
        if (sentAhead.Remove((piece, target))) return;
        if (piece is Cell cell) SendToGoals(cellViews.TryFind(cell, out var cellView) ? cellView : null, target);
        else if (piece is Tile { Removed: false } tile && tileViews.TryFind(tile, out var tileView)) SendToGoals(tileView, target);
        // The tile has gone, and no goal wanted it when its icon could still leave. That happens at the end of a section.
        else SendToGoals<Tile>(null, target);
    }

    /// <summary>Flies the piece to the first of the targets, and changes the numbers of all of them when it arrives.</summary>
    void SendToGoals<TPiece>(ActiveView<TPiece>? view, params GoalTarget[] targets) where TPiece : class
    {
        targets = Array.FindAll(targets, WantsPiece);
        if (targets.Length == 0) return;
        Array.ForEach(targets, IncrementFlyoutGoal);
        Send().Forget($"The icon of {view?.Piece}");

        async Task Send()
        {
            var token = boardController.BoardCancelTokenSource.Token;
            FlyoutParams? flyout = null;
            // The number must change even if the look fails.
            try
            {
                if (view?.SpawnGoalIconFlyout(token).AsTask() is { } leaving)
                {
                    await LimitAnimation(leaving, "to the goal", view.Piece);
                    if (leaving.IsCompleted) flyout = await leaving;
                }
            }
            catch (Exception error)
            {
                // When the level was left, the look's objects are gone, and an error is no news.
                if (!token.IsCancellationRequested) view!.Report(error);
            }
            if (token.IsCancellationRequested) return;
            if (GoalUI == null || Service.TryGet<Match3EffectsService>() is not { } effects)
            {
                flyout?.Ended?.Invoke();
                return;
            }
            // IncrementFlyoutGoal has counted the piece already; the icon changes the first target's number when it lands.
            if (flyout is { } icon) await effects.SpawnGoalIconFlyout(icon with { CancellationToken = token }, targets[0], incrementGoal: false);
            foreach (var target in targets.AsSpan(flyout == null ? 0 : 1))
                if (!token.IsCancellationRequested) GoalUI.IncrementGoal(target);
        }
    }

    /// <summary>Tells the screen that a piece is on its way to the goal, even if its icon still waits to leave.</summary>
    void IncrementFlyoutGoal(GoalTarget target)
    {
        if (GoalUI != null) GoalUI.IncrementGoalCount(target);
        // Some tests and tools show a board without a level, which has no goal bar to miss.
        else if (Service.TryGet<IMatch3Service>() != null)
        {
            string? kind = Path.GetFileName(Path.GetDirectoryName(target.TargetObject.TargetArchetype?.Key))?.Replace('-', ' ');
            EngineLog.Error($"One of our match3 services references is null - if the game hasn't ended this could cause issues with goals for {kind}");
        }
    }

    /// <summary>True while the target lacks pieces, and also when it is just full: the goal may have counted this piece already.</summary>
    static bool WantsPiece(GoalTarget target) => target.CurrentCount <= target.TargetCount + target.HiddenTargetCount;
}
