namespace Lumavale.Match3;

/// <summary>Stands in a scene in which one level of a developer's choice is played, without the rest of the game.</summary>
public sealed class Match3TestLevel : Component
{
    public static Match3TestLevel? Instance { get; private set; }

    public static bool IsInTestLevel => Instance.Exists();

    protected override void OnCreate() => Instance = this;
}
