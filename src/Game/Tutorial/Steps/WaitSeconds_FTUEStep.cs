namespace Lumavale.Tutorial;

/// <summary>Waits for some seconds of the game's time.</summary>
public sealed class WaitSeconds_FTUEStep : FTUEStep
{
    public float waitSeconds = 1;

    public override string Description => FormattableString.Invariant($"Wait {waitSeconds}s");

    protected override async Task Run(CancellationToken token) => await Wait.Seconds(waitSeconds, token);
}
