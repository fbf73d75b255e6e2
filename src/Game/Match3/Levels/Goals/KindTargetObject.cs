namespace Lumavale.Match3;

/// <summary>A kind of tile or cell as something that a goal counts.</summary>
public sealed record KindTargetObject(BaseArchetype Kind) : IGoalTargetObject
{
    public string TargetName => Kind.Name;

    public BaseArchetype? TargetArchetype => Kind;

    public string CollectedEvent => Kind.OnGoalCollectedEvent;
}
