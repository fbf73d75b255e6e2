/*
 * Judges a level without playing it: whether its goals can be met, and whether its entries and
 * spawners are set up correctly. For goals, GetPotentialGoals passes placed pieces and possible
 * spawns through Merge, which sums them into one goal per goal type, and GoalValidation then holds
 * the level's goals against those sums. The two checks answer in opposite senses: GoalValidation
 * returns true for a good level, ParameterValidation for a faulty one. The report methods turn
 * collected faults into text and return null when there are none.
 */
using System.Text;

namespace Lumavale.Match3;

// What authors and tools ask of a level: whether it can be won, and what is wrong with it.
public sealed partial class Match3Level
{
    /// <summary>True when what the level places and spawns can meet its goals. Goals to which nothing there contributes are not checked.</summary>
    public bool GoalValidation(List<string>? errors = null)
    {
        foreach (var (type, supply) in GetPotentialGoals())
        {
            // An empty goal stands in for a missing one. It fails if the level holds pieces that must be goals.
            var goals = Goals.Where(goal => goal?.GetType() == type).DefaultIfEmpty(CreateGoal(type));
            // All stops at the first goal that fails, and the return skips the remaining goal
            // types, so the list need not name every failing goal.
            if (!goals.All(goal => goal!.ValidateAgainst(Goals, supply, strict: false, errors, fixGoal: false))) return false;
        }
        return true;
    }

    /// <summary>True when some entry has parameters that its factory refuses.</summary>
    public bool ParameterValidation(List<string>? errors = null)
    {
        bool found = false;
        foreach (var entry in Cells.Cast<ILevelTileCell>().Concat(Tiles.Cast<ILevelTileCell>()))
        {
            if (entry.Factory?.ValidateParameters(entry.ParameterString, entry.PresetObject) is not { } fault) continue;
            found = true;
            // Without a list to fill, the first fault settles the answer; with one, the loop goes
            // on to collect them all.
            if (errors == null) return true;
            errors.Add(fault);
        }
        return found;
    }

    /// <summary>
    /// Null when no error was collected: the text depends on the list, not on the returned bool.
    /// </summary>
    public string? GoalValidationGetLongErrorString()
    {
        var errors = new List<string>();
        GoalValidation(errors);
        return Report("Goal", errors);
    }

    public string? ParameterValidationGetLongErrorString()
    {
        var errors = new List<string>();
        ParameterValidation(errors);
        return Report("Parameter", errors);
    }

    public string? SpawnerValidationGetLongErrorString()
    {
        var report = new StringBuilder();
        foreach (var spawner in Spawners)
            if (FindFaults(spawner) is { } faults) report.Append($"- Error found in spawner {spawner}\n----\n- {faults}----\n");
        return report.Length == 0 ? null : report.ToString();
    }

    /// <summary>Logs only what is wrong with the goals.</summary>
    public void GlobalValidationLogErrors()
    {
        if (GoalValidationGetLongErrorString() is { } report) EngineLog.Error(report);
    }

    /// <summary>What the level's entries and spawners can deliver, for each class of goal.</summary>
    public Dictionary<Type, GoalValidationWrapper> GetPotentialGoals()
    {
        var supplies = new Dictionary<Type, GoalValidationWrapper>();
        foreach (var tile in Tiles) Merge(supplies, tile, type: null, times: 1);
        foreach (var cell in Cells) Merge(supplies, cell, type: null, times: 1);
        foreach (var spawner in Spawners)
        {
            // Empty spawner slots supply nothing here; FindFaults reports them.
            if (spawner == null) continue;
            foreach (var possible in spawner.SpawnerArchetype.GetPossibleFactories(this, spawner))
            {
                if (possible.Factory is TileFactory tile)
                    Merge(supplies, new LevelTile(default, tile, Preset: possible.Preset), possible.Type, possible.Count);
                else if (possible.Factory is CellFactory cell)
                    Merge(supplies, new LevelCell(default, cell, Preset: possible.Preset), possible.Type, possible.Count);
            }
        }
        return supplies;
    }

    /// <summary>
    /// Placed entries pass a null type and count once. For a spawned piece, times multiplies each
    /// contribution: a count of 3 with a contribution of 2 adds 6.
    /// </summary>
    void Merge(Dictionary<Type, GoalValidationWrapper> supplies, ILevelTileCell entry, ContributionType? type, int times)
    {
        var factory = entry.Factory!;
        // An entry with refused parameters supplies nothing, so a goal that relies on it can fail
        // too.
        if (!string.IsNullOrEmpty(factory.ValidateParameters(entry.ParameterString, entry.PresetObject))) return;
        var contributions = new Dictionary<BaseFactory, GoalContributionInfo>();
        if (!factory.Archetype.GetGoalContributions(contributions, factory, this, entry)) return;

        foreach (var info in contributions.Values)
        {
            if (!supplies.TryGetValue(info.GoalType, out var supply))
            {
                supply = new(CreateGoal(info.GoalType));
                supplies[info.GoalType] = supply;
            }
            // A null result means that no target took the contribution, so there is no type to
            // record.
            if (supply.Goal.AddToGoal(info.Factory, times * info.Contribution) is not { } goalTarget) continue;
            string target = goalTarget.TargetIdentifier;
            var known = supply.ContributionTypes.GetValueOrDefault(target);
            var offered = GoalValidationWrapper.GetMaxContribution(type, info.ContributionType);
            // Combined with the type already known for this target, so a later entry does not
            // simply overwrite an earlier one.
            supply.ContributionTypes[target] = GoalValidationWrapper.GetMaxContribution(offered, known);
        }
    }

    string? FindFaults(Spawner? spawner)
    {
        if (spawner == null) return $"{Name} has a null spawner.\n";
        if (!spawner.HasArchetype) return $"{Name} has a null spawner archetype.\n";
        var expected = spawner.SpawnerArchetype.GetSpawnerType();
        // Compares exact types, so a subclass of the expected spawner is reported as well.
        string faults = expected == spawner.GetType()
            ? ""
            : $"{Name} with spawner {spawner.Name} is wrong type ({spawner.GetType().Name}) "
                + $"for expected type required by spawner archetype ({expected.Name}).\n";
        if (spawner.ValidateSpawner() is { Length: > 0 } fault) faults += fault + "\n";
        return faults == "" ? null : faults;
    }

    string? Report(string what, List<string> errors) => errors.Count == 0 ? null
        : $"{what} validation errors in {Name}:\n----{string.Concat(errors.Select(error => "\n - " + error))}\n----";

    /// <summary>
    /// Needs a concrete Goal class with a public parameterless constructor; a type that is abstract
    /// or no Goal throws here.
    /// </summary>
    static Goal CreateGoal(Type type) =>
        type.IsAssignableTo(typeof(Goal)) && !type.IsAbstract
            ? (Goal)Activator.CreateInstance(type)!
            : throw new InvalidOperationException($"Trying to add to invalid goal type {type}");
}
