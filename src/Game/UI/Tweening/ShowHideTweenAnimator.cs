namespace Lumavale.UI;

/// <summary>Shows its object with one tween, and hides it with another.</summary>
public sealed class ShowHideTweenAnimator : Component
{
    public TweenEntry onShow = new();
    public TweenEntry onHide = new();
    /// <summary>True to play <see cref="onShow"/> whenever the object is switched on.</summary>
    public bool autoPlayOnShow = true;
    /// <summary>True to switch the object off when it is hidden.</summary>
    [Authored("DisablesObject")] public bool disableSceneObjectAfterOnHideTween = true;

    bool isAppearing;

    public void Show()
    {
        // If hiding went on, its end would switch the object off again.
        onHide.Tween.Stop();
        isAppearing = true;
        Object.SetActive(true);
        isAppearing = false;
        onShow.Tween.Play(Object);
    }

    public void Hide() => HideAsync().Forget(ToString());

    /// <summary>Shows the object. Completes when the tween has ended or was stopped.</summary>
    public Task ShowAsync() => End(onShow.Tween, Show);

    /// <summary>Hides the object. Completes when the tween has ended or was stopped, and at once when the object isn't active.</summary>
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
