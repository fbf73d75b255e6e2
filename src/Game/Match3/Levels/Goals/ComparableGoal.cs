using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Match3;

/// <summary>
/// A goal that counts pieces of several sorts. <typeparamref name="TTarget"/> is an authored target. <typeparamref name="TSort"/> tells the pieces apart, by
/// their kind or by their colour. A derived class says which pieces count, and when. The counting, the copies, the file format and the check against what a
/// level supplies are here.
/// </summary>
public abstract class ComparableGoal<TTarget, TSort> : Goal
    where TTarget : struct, ITargetInterface
    where TSort : notnull
{
    CountedTarget[]? countedTargets;

    public List<TTarget> Targets { get; set; } = [];

    public override IEnumerable<ITargetInterface> GoalSavedTargets => Targets.Cast<ITargetInterface>();

    public override int SettingsHash
    {
        get
        {
            unchecked
            {
                int hash = base.SettingsHash;
                foreach (var target in Targets)
                    hash = (hash * 31 + (TryGetSort(target, out var sort) ? GetSortHash(sort) : 0)) * 31 + target.RequiredCount;
                return hash;
            }
        }
    }

    public override int GoalPiecesRemaining
    {
        get
        {
            int remaining = 0;
            foreach (var target in GetTargets()) remaining += Math.Max(0, target.TargetCount - target.CurrentCount);
            return remaining;
        }
    }

    /// <summary>True once the board has begun to count.</summary>
    protected bool Started => countedTargets != null;

    public override void OnLevelStart(BoardState board)
    {
        var targets = new List<CountedTarget>();
        foreach (var target in Targets)
        {
            if (!TryGetSort(target, out var sort) || !Counts(target)) continue;
            var runtime = new CountedTarget(this, sort, CreateTargetObject(sort, board), target.RequiredCount, GetHiddenCount(target, board));
            // When two targets ask for the same sort, the later one takes the place of the first.
            int place = targets.FindIndex(earlier => IsSame(earlier.Sort, sort));
            if (place < 0) targets.Add(runtime);
            else targets[place] = runtime;
        }
        countedTargets = [.. targets];
    }

    public override GoalTarget[] GetTargets() => countedTargets ?? throw new InvalidOperationException("OnLevelStart has not been called");

    public override IEnumerable<string> GetTargetNames() => Targets.Select(target => target.ToString()!);

    public override void InstantlyCompleteGoal()
    {
        foreach (var target in countedTargets ?? []) target.CurrentCount = target.TargetCount;
    }

    public override Goal Clone()
    {
        var copy = (ComparableGoal<TTarget, TSort>)base.Clone();
        copy.countedTargets = countedTargets == null ? null : Array.ConvertAll(countedTargets, target => target.CopyFor(copy));
        return copy;
    }

    public override bool ValidateAgainst(
        IReadOnlyList<Goal?> goals, GoalValidationWrapper otherGoal, bool strict, List<string>? errors, bool fixGoal)
    {
        if (otherGoal.Goal is not ComparableGoal<TTarget, TSort> supply)
            throw new InvalidOperationException("Invalid goal type! Must be ComparableGoal");

        bool valid = true;
        for (int i = 0; i < Targets.Count; i++)
        {
            if (GetTargetData(Targets[i]) == null || CompareWithSupply(i) || Targets[i].RequiredCount == 0) continue;
            Report($"Required goal mismatch, goal is ({Targets[i]}) but none were found on the map!");
            Report($"Goal target is impossible! ({Targets[i]})");
            if (!fixGoal) continue;
            Targets.RemoveAt(i);
            i--;
        }
        foreach (var supplied in supply.Targets)
        {
            if (!strict && GetTargetData(supplied) is not BaseArchetype { ValidateMissing: true }) continue;
            if (IsWanted(supplied)) continue;
            Report($"Required goal mismatch, goal is missing: {supplied} {(strict ? "" : "(Tile or Cell archetype has 'AlwaysValidate' enabled!)")}");
            if (fixGoal) Targets.Add(supplied);
        }
        return valid;

        void Report(string error)
        {
            valid = false;
            errors?.Add(error);
        }

        // False when the level supplies nothing of that sort.
        bool CompareWithSupply(int index)
        {
            bool found = false;
            foreach (var supplied in supply.Targets)
            {
                var target = Targets[index];
                if (!CompareTargetType(target, supplied)) continue;
                found = true;
                if (!otherGoal.ContributionTypes.TryGetValue(target.TargetIdentifier, out var type))
                    Report($"Failed to find contribution for target {target} ({target.TargetIdentifier})");
                int surplus = supplied.RequiredCount - target.RequiredCount;
                bool isSurplusAllowed = surplus > 0 && type == ContributionType.MoreThanNeeded;
                if (type == ContributionType.Infinite || surplus == 0 || isSurplusAllowed) continue;
                Report($"Required count mismatch, goal is ({target}) but found ({supplied}) on map");
                if (surplus < 0) Report($"Goal target is impossible! ({target})");
                if (fixGoal) Targets[index] = supplied;
            }
            return found;
        }

        bool IsWanted(TTarget supplied) =>
            Targets.Exists(target => CompareTargetType(target, supplied))
            || goals.OfType<ComparableGoal<TTarget, TSort>>().Any(goal => goal != this && goal.Targets.Exists(target => CompareTargetType(target, supplied)));
    }

    public bool CompareTargetType(TTarget first, TTarget second) => Equals(GetTargetData(first), GetTargetData(second));

    /// <summary>The sort that the authored target names; null when it names none.</summary>
    public object? GetTargetData(TTarget target) => TryGetSort(target, out var sort) ? sort : null;

    public override void SerializeBinary(Stream stream, BinarySerializeData data)
    {
        base.SerializeBinary(stream, data);
        MemoryStreamHelper.WriteByteSafe(stream, Targets.Count);
        foreach (var target in Targets)
        {
            MemoryStreamHelper.WriteUShortSafe(stream, target.RequiredCount);
            WriteSort(stream, data, TryGetSort(target, out var sort) ? sort : default);
        }
    }

    public override void DeserializeBinary(Stream stream, BinarySerializeData data)
    {
        Targets = [.. MemoryStreamHelper.ReadArray(stream, MemoryStreamHelper.ReadByteSafe(stream), () =>
        {
            ushort requiredCount = MemoryStreamHelper.ReadUShort(stream);
            return CreateTarget(ReadSort(stream, data), requiredCount);
        })];
    }

    public override string ToString() =>
        string.Concat(Targets.Select(target => $"({(TryGetSort(target, out _) ? target.TargetName : "")} - {target.RequiredCount}) "));

    /// <summary>False for an authored target that names nothing.</summary>
    protected abstract bool TryGetSort(TTarget target, [MaybeNullWhen(false)] out TSort sort);

    /// <summary>Makes an authored target. Whatever else <paramref name="earlier"/> holds is kept.</summary>
    protected abstract TTarget CreateTarget(TSort? sort, int requiredCount, TTarget earlier = default);

    /// <summary>True when boards count the authored target.</summary>
    protected virtual bool Counts(TTarget target) => target.RequiredCount > 0;

    protected abstract int GetSortHash(TSort sort);

    protected abstract IGoalTargetObject CreateTargetObject(TSort sort, BoardState board);

    protected abstract int GetHiddenCount(TTarget target, BoardState board);

    /// <summary>The work that is left on a board while <paramref name="required"/> more pieces are wanted.</summary>
    protected virtual int MeasureDistance(TSort sort, BoardState board, int required) => Math.Max(0, required);

    protected abstract void WriteSort(Stream stream, BinarySerializeData data, TSort? sort);

    protected abstract TSort? ReadSort(Stream stream, BinarySerializeData data);

    protected GoalTarget? FindTarget(TSort? sort)
    {
        if (sort == null || countedTargets == null) return null;
        foreach (var target in countedTargets)
            if (IsSame(target.Sort, sort)) return target;
        return null;
    }

    /// <summary>Counts one more piece of that sort. Does nothing when no target asks for it.</summary>
    protected void Count(TSort sort, object piece)
    {
        if (!Started) throw new InvalidOperationException("OnLevelStart has not been called");
        FindTarget(sort)?.Count(piece);
    }

    protected bool IsRequired(TSort? sort, bool ignoreCompleted)
    {
        if (!Enabled || FindTarget(sort) is not { } target) return false;
        return ignoreCompleted || target.CurrentCount < target.TargetCount;
    }

    /// <summary>True when one more piece of that sort brings its unfinished target closer, now or once the goal is switched on.</summary>
    public bool IsPending(TSort? sort) => FindTarget(sort) is { TargetAccomplished: false };

    /// <summary>False while the goal is switched off. Throws before the level has started.</summary>
    protected bool HasGoalPositions => Started ? Enabled : throw new InvalidOperationException("Goal has not been initialised");

    /// <summary>Adds pieces to the authored target of that sort, or makes one.</summary>
    protected TTarget AddToTargets(TSort sort, int amount)
    {
        int place = Targets.FindIndex(target => TryGetSort(target, out var present) && IsSame(present, sort));
        if (place < 0)
        {
            Targets.Add(CreateTarget(sort, amount));
            return Targets[^1];
        }
        Targets[place] = CreateTarget(sort, Targets[place].RequiredCount + amount, Targets[place]);
        return Targets[place];
    }

    /// <summary>Changes the authored target of that sort by the difference in pieces between the entry's new factory and its present one.</summary>
    protected void UpgradeTargets(TSort sort, ILevelTileCell entry, BaseFactory toFactory, Match3Level level)
    {
        int gain = Contribution(toFactory) - Contribution(entry.Factory!);
        for (int i = 0; i < Targets.Count; i++)
        {
            if (TryGetSort(Targets[i], out var present) && IsSame(present, sort))
                Targets[i] = CreateTarget(sort, Targets[i].RequiredCount + gain, Targets[i]);
        }

        int Contribution(BaseFactory factory) => factory.Archetype.GetGoalContribution(factory, level, entry)?.Contribution ?? 0;
    }

    static bool IsSame(TSort one, TSort other) => EqualityComparer<TSort>.Default.Equals(one, other);

    sealed class CountedTarget(ComparableGoal<TTarget, TSort> goal, TSort sort, IGoalTargetObject targetObject, int targetCount, int hiddenCount)
        : GoalTarget(goal, targetObject, targetCount, hiddenCount)
    {
        readonly ComparableGoal<TTarget, TSort> owner = goal;

        public TSort Sort { get; } = sort;

        public override int GetGoalDistance(BoardState board) => owner.MeasureDistance(Sort, board, TargetCount + HiddenTargetCount - CurrentCount);

        public CountedTarget CopyFor(ComparableGoal<TTarget, TSort> copy) =>
            new(copy, Sort, TargetObject, TargetCount, HiddenTargetCount) { CurrentCount = CurrentCount };
    }
}
