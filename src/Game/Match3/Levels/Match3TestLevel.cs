namespace Lumavale.Match3;

/// <summary>Put into a scene in which a developer plays one level without the rest of the game.</summary>
public sealed class Match3TestLevel : Component
{
    /// <summary>The latest instance; it may be destroyed.</summary>
    public static Match3TestLevel? Instance { get; set; }

    public static bool IsInTestLevel => Instance.Exists();

    public Match3Level? TestLevel { get; set; }

    public int Seed { get; set; }

    /// <summary>Has no effect: <see cref="Match3Service.ToggleAI"/> lets the game play by itself.</summary>
    public bool aiMode;

    /// <summary>True when the level begins without the card before it.</summary>
    public bool SkipPregame { get; set; } = true;

    protected override void OnCreate() => Instance = this;
}
