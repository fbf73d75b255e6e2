using System.Numerics;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>One lane with its racer. Places on it are shares of its width.</summary>
public sealed class UI_RaceEvent_PlayerProgress : Component
{
    const float WheelDegreesPerPixel = 1.4f, SlopeReach = 80;

    /// <summary>The height of the road, by the distance from the middle of the screen.</summary>
    public required Curve lane;
    /// <summary>The car leans with the road; the marker, which also carries name and score, doesn't.</summary>
    public required SceneObject marker, car;
    public required SceneObject[] wheels;
    [NeedsAnimator(Parameters = ["Drives"])]
    public required Animator carAnimator;
    public required UILocLabelBase scoreLabel, playerName;
    public required PF_Avatar playerAvatar;
    public required SceneObject PlacementIconContainer;
    public bool isLocalPlayer;

    /// <summary>The score's plate, which grows with its digits.</summary>
    public required UIRect countLabelRect;
    public float labelMinWidth = 76, labelCharacterWidth = 12;
    /// <summary>The share of the track, by the share of the goal.</summary>
    public Curve positionScalingCurve = Curve.Linear(0, 0, 1, 1);
    public float positionStartOffset = .247f, positionEndOffset = .05f;
    /// <summary>How far it draws back before it drives, and overshoots when it reaches the goal.</summary>
    public float backMovementAmount = .2f, bumpMovementAmount = .1f;
    public float forwardMovementTime = 1, bumpReturnTime = .5f;
    public Easing forwardMovementCurve = Ease.InOutQuad, forwardMovementBumpCurve = Ease.InQuad;

    float position;
    int shownScore;
    Tween drive;

    public float GetVisualScorePos(int score, int maxScore) =>
        float.Lerp(positionStartOffset, 1 - positionEndOffset, positionScalingCurve.Evaluate(Math.Min(1, (float)score / Math.Max(1, maxScore))));

    /// <summary>Drives from one score to the other, but never backwards. Completes at once when there is no way to go.</summary>
    /// <param name="onBump">Called as the racer passes the goal.</param>
    public Task Initialize(int avatarSeed, int previousScore, int score, int maxScore, float delay, Action? onBump)
    {
        drive.Kill();
        if (!isLocalPlayer)
        {
            playerAvatar.ShowRival(avatarSeed);
            playerName.SetTextDirectly(RandomNameGenerator.GetRandomNameNew(avatarSeed));
        }
        ShowScore(Math.Min(previousScore, score));
        Place(GetVisualScorePos(shownScore, maxScore));
        if (shownScore == score) return Task.CompletedTask;

        float target = GetVisualScorePos(score, maxScore);
        drive = Tweens.Sequence().Append(MoveTo(position - backMovementAmount, delay)).Call(SetOff);
        if (score < maxScore) drive.Append(MoveTo(target, forwardMovementTime).Eased(forwardMovementCurve));
        else
        {
            drive.Append(MoveTo(target + bumpMovementAmount, forwardMovementTime).Eased(forwardMovementBumpCurve)).Call(() => onBump?.Invoke())
                .Append(MoveTo(target, bumpReturnTime).Eased(forwardMovementCurve));
        }
        return drive.Insert(delay, Tweens.To(() => shownScore, ShowScore, score, forwardMovementTime)).Wait();
    }

    protected override void OnDisable() => drive.Kill();

    Tween MoveTo(float target, float seconds) => Tweens.To(() => position, Place, target, seconds);

    void SetOff()
    {
        carAnimator.SetTrigger("Drives");
        RaceCues.Fire<RaceEvent_SleighMoveStart, RaceEvent_SleighMoveStart_Generic>(this);
    }

    void ShowScore(int score)
    {
        scoreLabel.SetNumber(shownScore = score);
        UpdateLabelWidth();
    }

    void UpdateLabelWidth() =>
        countLabelRect.SizeDelta = countLabelRect.SizeDelta with { X = labelMinWidth + labelCharacterWidth * LocManager.FormatNumber(shownScore).Length };

    void Place(float share)
    {
        position = share;
        float x = (share - .5f) * Object.Rect!.SizeDelta.X;
        marker.Rect!.AnchoredPosition = new Vector2(x, lane.Evaluate(x));
        car.LocalRotation = float.RadiansToDegrees(MathF.Atan2(lane.Evaluate(x + SlopeReach) - lane.Evaluate(x - SlopeReach), 2 * SlopeReach));
        foreach (var wheel in wheels) wheel.LocalRotation = -x * WheelDegreesPerPixel;
    }
}
