namespace Lumavale.Match3;

/// <summary>Stands in a scene in which one level of a developer's choice is played, without the rest of the game.</summary>
public sealed class Match3TestLevel : Component
{
    /// <summary>The latest one; it may be destroyed.</summary>
    public static Match3TestLevel? Instance { get; set; }

    public static bool IsInTestLevel => Instance.Exists();

    public Match3Level? TestLevel { get; set; }

    public int Seed { get; set; }

    /// <summary>The game plays the level itself.</summary>
    public bool aiMode;

    /// <summary>The level begins without the card before it.</summary>
    public bool SkipPregame { get; set; } = true;

    protected override void OnCreate() => Instance = this;
}
