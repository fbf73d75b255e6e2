namespace Lumavale.Screens.Hub;

/// <summary>Closes like an iris over what the player sees, and opens again over what has been loaded behind it.</summary>
public sealed class LoadingTransitionService : Component, IServiceStandard, ILoadingTransitionService
{
    const string Cutoff = "_Cutoff";

    readonly ShaderValues iris = new();
    Tween turn;

    public required UIImage Cover { get; set; }

    public float Seconds { get; set; } = .32f;

    public void InitEssentials() => Cover.Values = iris;

    public void InitFinal() { }

    public async Task ShowLoadingTransition(Func<Task> loadTask, LoadingTransitionId transitionId, LoadingTransitionType type = LoadingTransitionType.Default)
    {
        var start = Time.Now;
        EventManager.Fire(this, new StartLoadingTransitionEvent(transitionId, GC.GetTotalMemory(false)));
        var seconds = type == LoadingTransitionType.Rapid ? Seconds / 2 : Seconds;
        (Cover.Object.ActiveSelf, Cover.StopsPointers) = (true, true);
        await Turn(1, seconds);
        try
        {
            await loadTask();
        }
        finally
        {
            // Whoever is quick may touch what is there already.
            Cover.StopsPointers = false;
            _ = Turn(0, seconds).OnComplete(() => Cover.Object.ActiveSelf = false);
        }
        EventManager.Fire(this, new FinishLoadingTransitionEvent(transitionId, GC.GetTotalMemory(false), Time.Now - start));
    }

    /// <summary>0 is wide open, 1 closed.</summary>
    Tween Turn(float to, float seconds)
    {
        turn.Kill();
        return turn = Tweens.To(() => iris[Cutoff].Number, value => iris[Cutoff] = value, to, seconds).Eased(to == 1 ? Ease.InQuad : Ease.OutQuad);
    }
}
