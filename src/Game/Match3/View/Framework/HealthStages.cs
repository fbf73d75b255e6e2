namespace Lumavale.Match3.View;

/// <summary>Animators that wear a thing down: the states "Health_3", "Health_2" ... begin as the parameter "ObstacleState" falls.</summary>
static class HealthStages
{
    const string Prefix = "Health_";

    static readonly int parameter = Animator.Hash("ObstacleState");

    /// <summary>The state in which the thing breaks.</summary>
    public static readonly int Last = Animator.Hash(Prefix + 0);

    /// <summary>A thing that comes with less than full health shows at once what it has lost.</summary>
    public static void BeginAtHealth(this Animator animator, int health)
    {
        animator.SetHealth(health);
        foreach (var state in animator.States)
            if (state.Name.StartsWith(Prefix) && int.Parse(state.Name[Prefix.Length..]) >= health) animator.Play(state.Hash, 1);
        // A state begins when its condition comes to hold: the animator must have seen the health before a hit of this very frame takes it.
        animator.Advance(0);
    }

    public static void SetHealth(this Animator animator, int health) => animator.SetInteger(parameter, Math.Max(0, health));
}
