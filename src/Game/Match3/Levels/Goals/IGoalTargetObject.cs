namespace Lumavale.Match3;

/// <summary>What a runtime target counts. The view library finds the icon for it.</summary>
public interface IGoalTargetObject
{
    string TargetName { get; }

    BaseArchetype? TargetArchetype { get; }

    /// <summary>The bus message that the goal display sends when it counts a piece.</summary>
    string CollectedEvent { get; }
}
