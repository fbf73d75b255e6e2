namespace Lumavale.Match3;

// What authors and tools ask of a level: whether it can be won, and what is wrong with it.
public sealed partial class Match3Level
{
    /// <summary>The goals can be met by what the level places and spawns.</summary>
    public bool GoalValidation(List<string>? errors = null) => throw new NotImplementedException();

    /// <summary>True when some entry has parameters that its factory refuses.</summary>
    public bool ParameterValidation(List<string>? errors = null) => throw new NotImplementedException();

    public string? GoalValidationGetLongErrorString() => throw new NotImplementedException();

    public string? ParameterValidationGetLongErrorString() => throw new NotImplementedException();

    public string? SpawnerValidationGetLongErrorString() => throw new NotImplementedException();

    public void GlobalValidationLogErrors() => throw new NotImplementedException();

    /// <summary>What the level's entries and spawners can deliver, for each class of goal.</summary>
    public Dictionary<Type, GoalValidationWrapper> GetPotentialGoals() => throw new NotImplementedException();
}
