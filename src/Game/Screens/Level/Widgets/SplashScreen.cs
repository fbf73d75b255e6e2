namespace Lumavale.Screens.Level;

/// <summary>Covers the first moments of the program, fades, and goes as soon as there are panels to take over.</summary>
public sealed class SplashScreen : Component
{
    public enum States { Intro, Outro, Destroy }

    States state;
    float stateTime;

    /// <summary>The one that woke last.</summary>
    public static SplashScreen? Instance { get; private set; }

    public static bool Shown => Instance != null;

    public required UIGroup Group { get; set; }

    /// <summary>At 1 it stays for a second and fades for another.</summary>
    public float Speed { get; set; } = 1;

    public void ChangeState(States next) => (state, stateTime) = (next, 0);

    /// <summary>Does nothing before the present state has run its course.</summary>
    public void TryChangeState(States next)
    {
        if (stateTime >= 1) ChangeState(next);
    }

    public void DestroySplash() => Object.Destroy();

    protected override void OnCreate() => (Group.Opacity, Instance) = (1, this);

    protected override void OnUpdate()
    {
        stateTime += Speed * Time.Delta;
        if (state == States.Outro) Group.Opacity = 1 - stateTime;
        if (state != States.Destroy) TryChangeState(state + 1);
        else if (Service.TryGet<IUIPanelService>() != null) DestroySplash();
    }

    [BeforeFirstScene]
    static void Init() => Instance = null;
}
