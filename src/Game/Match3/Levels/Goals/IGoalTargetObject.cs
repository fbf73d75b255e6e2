namespace Lumavale.Match3;

/// <summary>The kind or colour that a target counts. The view library finds the icon for it.</summary>
public interface IGoalTargetObject
{
    string TargetName { get; }

    BaseArchetype? TargetArchetype { get; }

    /// <summary>Name of the bus message that the goal display sends when it counts a piece.</summary>
    string CollectedEvent { get; }
}
