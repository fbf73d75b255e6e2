using System.Numerics;

namespace Lumavale.Tutorial;

/// <summary>The hand that shows a tap or a swipe, again and again. Its finger tip stays on an object, which it follows, or at a place in the world.</summary>
public sealed class FTUEHand : Component
{
    public enum Gesture { None, Tap, SwipeDown, SwipeLeft, SwipeRight }

    const string ClipPrefix = "ANM_FTUEHand_";
    const float PlaceDelay = .05f, TourDelay = 2;

    SceneObject? target;
    /// <summary>The distance from the target; without a target, the place in the world.</summary>
    Vector2 offset;
    /// <summary>Number of calls to <see cref="Hide"/>. If it changes while a hand is about to appear, the hand stays away.</summary>
    int hidings;

    /// <summary>An animator with a state for each gesture. Its object is shown and hidden.</summary>
    public required Animator animator;
    public float scale = .7f;
    /// <summary>Turns the hand about its finger tip.</summary>
    public required SceneObject Wrist { get; set; }
    /// <summary>
    /// Degrees by which the hand turns to come from above. It does so where it would cover the target of a swipe, or be cut off by the screen's lower
    /// edge.
    /// </summary>
    public float TurnFromAbove { get; set; }
    /// <summary>In pixels, from the finger tip down to the cuff.</summary>
    public float Length { get; set; }

    /// <summary>The gesture that the player sees now.</summary>
    [NotAuthored]
    public Gesture Shown { get; private set; }

    /// <summary>The direction of that swipe in the world, as long as a cell.</summary>
    public Vector2 Way => Shown switch { Gesture.SwipeDown => new(0, -1), Gesture.SwipeLeft => new(-1, 0), Gesture.SwipeRight => new(1, 0), _ => default };

    public static FTUEHandTarget? TryFindTargetInChildren(SceneObject target) => target.GetBelow<FTUEHandTarget>();

    public void ShowOnTarget(SceneObject followed, Gesture gesture, Vector2 by)
    {
        target = followed;
        offset = by;
        Show(gesture, delay: 0).Forget(Name);
    }

    public Task ShowOnTarget(Box area, Gesture gesture) => ShowOnTarget(area.Center, gesture);

    /// <summary>If the hand follows an object, it goes on doing so: call <see cref="Hide"/> first.</summary>
    public Task ShowOnTarget(Vector2 place, Gesture gesture)
    {
        if (gesture != Gesture.None) EngineLog.Info($"FTUE hand gesture {gesture}");
        offset = target == null ? place : default;
        return Show(gesture, PlaceDelay);
    }

    public void Hide()
    {
        hidings++;
        target = null;
        Shown = Gesture.None;
        animator.Object.SetActive(false);
    }

    public void PlayAnimation(Gesture gesture)
    {
        Shown = gesture;
        animator.Speed = 1;
        animator.Play(ClipPrefix + gesture);
    }

    public void TogglePlayingCurrentAnimation(bool isPlaying) => animator.Speed = isPlaying ? 1 : 0;

    /// <summary>The length of a clip in seconds; 0 for one that the hand doesn't have.</summary>
    public float GetAnimationTime(string clip) => animator.Find(clip)?.Length ?? 0;

    public async Task PlayHandAnimOnceOnly(float milliseconds, CancellationToken token)
    {
        TogglePlayingCurrentAnimation(true);
        await Wait.Seconds(milliseconds / 1000, token);
        TogglePlayingCurrentAnimation(false);
    }

    /// <summary>Taps the targets in turn, for as long as a section is running.</summary>
    public async Task ShowTapGestureAcrossMultipleTargets(IReadOnlyList<SceneObject> targets, int pauseMilliseconds, CancellationToken token)
    {
        Hide();
        await Wait.Seconds(TourDelay, token);
        for (int i = 0; FTUEService.Instance.FTUEActive; i++)
        {
            ShowOnTarget(targets[i % targets.Count], Gesture.Tap, default);
            await PlayHandAnimOnceOnly(1000 * GetAnimationTime(ClipPrefix + Gesture.Tap), token);
            await Wait.Seconds(pauseMilliseconds / 1000f, token);
        }
    }

    /// <summary>For developers: every clip in turn.</summary>
    public async Task TestRunHandAnimations(Vector2 place, int secondsEach)
    {
        await ShowOnTarget(place, Gesture.Tap);
        foreach (var clip in animator.States)
        {
            animator.Play(clip.Name);
            await Wait.Seconds(secondsEach);
        }
    }

    protected override void OnLateUpdate()
    {
        if (target == null || target.Exists()) Object.Position = (target?.Position ?? default) + offset;
        if (Shown == Gesture.None) return;
        bool isCut = Object.Position.Y - Length * Object.Scale.Y < Camera.Main?.View.Bottom;
        Wrist.LocalRotation = isCut || Shown == Gesture.SwipeDown ? TurnFromAbove : 0;
    }

    protected override void OnDisable() => target = null;

    async Task Show(Gesture gesture, float delay)
    {
        if (gesture == Gesture.None)
        {
            Hide();
            return;
        }
        int before = hidings;
        await Wait.Seconds(delay);
        if (hidings != before) return;
        Object.LocalScale = new Vector2(scale);
        animator.Object.SetActive(true);
        PlayAnimation(gesture);
    }
}
