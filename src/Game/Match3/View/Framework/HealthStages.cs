namespace Lumavale.Match3.View;

/// <summary>
/// Drives animators that show how a thing is worn down. Their states "Health_3", "Health_2" ... begin when the parameter "ObstacleState" falls to that
/// number.
/// </summary>
static class HealthStages
{
    const string Prefix = "Health_";

    static readonly int parameter = Animator.Hash("ObstacleState");

    /// <summary>The state in which the thing breaks.</summary>
    public static readonly int Last = Animator.Hash(Prefix + 0);

    /// <summary>Shows a new thing at its present health. What it has lost already is gone at once.</summary>
    public static void BeginAtHealth(this Animator animator, int health)
    {
        animator.SetHealth(health);
        foreach (var state in animator.States)
            if (state.Name.StartsWith(Prefix) && int.Parse(state.Name[Prefix.Length..]) >= health) animator.Play(state.Hash, normalizedTime: 1);
        // A state begins only when its condition becomes true. The animator must therefore see this health now, before a hit in the same frame changes it.
        animator.Advance(0);
    }

    public static void SetHealth(this Animator animator, int health) => animator.SetInteger(parameter, Math.Max(0, health));
}
