namespace Lumavale.UI;

/// <summary>Brings its object in with one tween and away with another.</summary>
public sealed class ShowHideTweenAnimator : Component
{
    public TweenEntry onShow = new();
    public TweenEntry onHide = new();
    /// <summary>The object comes in whenever it is switched on.</summary>
    public bool autoPlayOnShow = true;
    /// <summary>The object is switched off when it is away.</summary>
    [Authored("DisablesObject")] public bool disableSceneObjectAfterOnHideTween = true;

    bool isAppearing;

    public void Show()
    {
        // The end of a hide would switch the object off again.
        onHide.Tween.Stop();
        isAppearing = true;
        Object.SetActive(true);
        isAppearing = false;
        onShow.Tween.Play(Object);
    }

    public void Hide() => HideAsync().Forget(ToString());

    /// <summary>Completes when the object is in, or something else has ended that.</summary>
    public Task ShowAsync() => End(onShow.Tween, Show);

    /// <summary>Completes when the object is away; at once for one that is not to be seen.</summary>
    public async Task HideAsync()
    {
        if (!Object.IsActive) return;
        await End(onHide.Tween, () => onHide.Tween.Play(Object));
        if (disableSceneObjectAfterOnHideTween && this.Exists()) Object.SetActive(false);
    }

    protected override void OnEnable()
    {
        if (autoPlayOnShow && !isAppearing) Show();
    }

    static Task End(TweenData tween, Action play)
    {
        var end = new TaskCompletionSource();
        tween.OnComplete += Complete;
        play();
        return end.Task;

        void Complete()
        {
            tween.OnComplete -= Complete;
            end.TrySetResult();
        }
    }
}
