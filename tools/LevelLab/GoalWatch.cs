using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>Checks that goals can still be met: the pieces that a goal still needs must be on the board, in a section that is played now or later.</summary>
sealed class GoalWatch
{
    readonly BoardController controller;

    /// <summary>Kinds of which more can appear than the level has at its start.</summary>
    readonly HashSet<BaseArchetype> renewed = [];

    /// <summary>The largest number that one piece of a kind can add to a goal.</summary>
    readonly Dictionary<BaseArchetype, int> gives = [];

    public GoalWatch(BoardController controller)
    {
        this.controller = controller;
        var level = controller.Level;
        foreach (var spawner in level.Spawners.OfType<Spawner>())
            renewed.UnionWith(spawner.SpawnerArchetype.GetPossibleFactories(level, spawner).Select(possible => possible.Factory!.Archetype));
        foreach (var entry in level.Tiles)
        {
            var contributions = new Dictionary<BaseFactory, GoalContributionInfo>();
            if (!entry.Tile!.TileArchetype.GetGoalContributions(contributions, entry.Tile, level, entry)) continue;
            foreach (var (factory, info) in contributions)
            {
                if (factory.Archetype != entry.Tile.TileArchetype) renewed.Add(factory.Archetype);
                else if (info.ContributionType != ContributionType.Standard) gives[factory.Archetype] = int.MaxValue;
                else gives[factory.Archetype] = Math.Max(info.Contribution, gives.GetValueOrDefault(factory.Archetype));
            }
        }
    }

    BoardState Board => controller.BoardState;

    /// <summary>Describes the first goal that can't be met any more; null when there is none. The board must be at rest.</summary>
    public string? FindFault()
    {
        foreach (var goal in controller.Goals)
        {
            if (!goal.Enabled) continue;
            foreach (var target in goal.GetTargets())
            {
                int missing = target.TargetCount - target.CurrentCount;
                if (missing < 1 || target.TargetObject.TargetArchetype is not { } kind || renewed.Contains(kind)) continue;
                int left = kind switch
                {
                    SpreadablePetal_CellArchetype => CountBareFloor(kind),
                    BaseCellArchetype => Board.AllCells.Where(cell => cell.CellArchetype == kind && IsInReach(cell.BoardPosition, goal)).Distinct().Count(),
                    BaseTileArchetype tileKind when goal is CollectTiles_Goal => Board.AllTiles
                        .Where(tile => tile.TileArchetype == kind && IsInReach(tile.Position, goal)).Distinct()
                        .Sum(tile => gives.GetValueOrDefault(kind) switch
                        {
                            < 2 => 1,
                            int.MaxValue => missing,
                            var most => Math.Clamp(tileKind.GetGoalDistance(tile, Board, missing), 1, most),
                        }),
                    _ => missing,
                };
                if (left < missing) return $"The goal lacks {missing} of {kind.Name}, and there are {left}";
            }
        }
        return null;
    }

    bool IsInReach(BoardPosition position, Goal goal) =>
        Board.IsInPlay(position) || (!Board.IsLastSection && !EndsSection(goal));

    /// <summary>True when the present section can't end before this goal is met.</summary>
    bool EndsSection(Goal goal) =>
        Board.ActiveSection.ProgressionConditions.Any(condition => condition is CompleteGoal_Condition ending && ending.Goal == goal);

    int CountBareFloor(BaseArchetype lawn) => Enumerable.Range(0, Board.Tiles.Slots.Length).Select(Board.Tiles.PositionOf).Count(position =>
        Board.Positioning.GetCellAtPositionUnsafe(position) is { CellArchetype: Standard_CellArchetype { AllowTiles: true } }
        && !Board.Cells.At(position).ToArray().Any(cell => cell?.CellArchetype == lawn));
}
