namespace Lumavale.Match3.View;

// What a goal counts flies there from the board, and the goal's number on the screen changes when it arrives. The looks only say where it starts.
public sealed partial class BoardUI
{
    /// <summary>What is on its way already: goals count a tile when it has left the board, but its icon leaves as it begins to go.</summary>
    readonly HashSet<(object Piece, GoalTarget Target)> sentAhead = [];

    /// <summary>For a view that wants to show earlier, and without a flight, that the first goal which still takes the piece will count it.</summary>
    internal void CountWithoutFlyout(object piece)
    {
        var targets = boardController.Goals.Select(goal => piece is Cell cell ? goal.GetTarget(cell) : goal.GetTarget((Tile)piece)).OfType<GoalTarget>();
        if (targets.FirstOrDefault(IsShown) is { } first && sentAhead.Add((piece, first))) SendToGoals<Tile>(null, first);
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
        // A tile that nobody wanted as it began to go, as at the end of a section, can't fly any more.
        else SendToGoals(piece is Tile { Removed: false } tile && tileViews.TryFind(tile, out var tileView) ? tileView : null, target);
    }

    /// <summary>The piece flies to the first of the goals, and counts for all when it is there.</summary>
    void SendToGoals<TPiece>(ActiveView<TPiece>? view, params GoalTarget[] targets) where TPiece : class
    {
        targets = Array.FindAll(targets, IsShown);
        if (targets.Length == 0) return;
        Array.ForEach(targets, IncrementFlyoutGoal);
        Send().Forget($"The icon of {view?.Piece}");

        async Task Send()
        {
            var token = boardController.BoardCancelTokenSource.Token;
            FlyoutParams? flyout = null;
            // Whatever a look does, the number must not stay behind.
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
                // A level that was left takes the look's objects with it.
                if (!token.IsCancellationRequested) view!.Report(error);
            }
            if (token.IsCancellationRequested) return;
            if (GoalUI == null || Service.TryGet<Match3EffectsService>() is not { } effects)
            {
                flyout?.Ended?.Invoke();
                return;
            }
            if (flyout is { } icon)
                await effects.SpawnGoalIconFlyout(icon with { CancellationToken = token }, targets[0], incrementGoal: false);
            foreach (var target in targets.AsSpan(flyout == null ? 0 : 1))
                if (!token.IsCancellationRequested) GoalUI.IncrementGoal(target);
        }
    }

    /// <summary>A piece is on its way to the goal, though its icon may have to wait until it can leave.</summary>
    void IncrementFlyoutGoal(GoalTarget target)
    {
        if (GoalUI != null) GoalUI.IncrementGoalCount(target);
        // Some tests and tools show a board without a level, which has no goal bar to miss.
        else if (Service.TryGet<IMatch3Service>() != null)
        {
            var kind = Path.GetFileName(Path.GetDirectoryName(target.TargetObject.TargetArchetype?.Key))?.Replace('-', ' ');
            EngineLog.Error($"One of our match3 services references is null - if the game hasn't ended this could cause issues with goals for {kind}");
        }
    }

    /// <summary>The piece is still wanted, or was the last; the goal may have counted it by now or not.</summary>
    static bool IsShown(GoalTarget target) => target.CurrentCount <= target.TargetCount + target.HiddenTargetCount;
}
