namespace Lumavale.Screens.Level;

/// <summary>Covers the screen when the program starts, fades out, and is destroyed as soon as there are panels to show.</summary>
public sealed class SplashScreen : Component
{
    public enum States { Intro, Outro, Destroy }

    States state;
    float stateTime;

    /// <summary>The splash screen that was created last.</summary>
    public static SplashScreen? Instance { get; private set; }

    /// <summary>True from the first splash screen on, also when it is gone.</summary>
    public static bool Shown => Instance != null;

    public required UIGroup Group { get; set; }

    /// <summary>How fast it passes. At 1 it stays for one second, and fades out in another.</summary>
    public float Speed { get; set; } = 1;

    public void ChangeState(States next) => (state, stateTime) = (next, 0);

    /// <summary>Changes the state, unless the present one is still running.</summary>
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
