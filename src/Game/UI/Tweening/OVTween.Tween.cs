/*
 * Holds the state of one tween and advances it. UpdateTweens copies a record out of Tweens, calls
 * Update on the copy and writes it back. Update moves the time, eases it into an amount and passes
 * the result to the callbacks. A sequence also wakes its children, which are records in the same
 * list.
 */
using System.Numerics;

namespace Lumavale.UI;

partial class OVTween
{
    /// <summary>
    /// One tween of the store. The children of a sequence are paused until the sequence has reached their start times. <see cref="LoopType"/>,
    /// <see cref="LoopCount"/>, <see cref="GetCallback"/> and <see cref="SequenceParent"/> have no effect yet.
    /// </summary>
    public record struct Tween
    {
        public bool IsAlive, IsPaused;
        public int Generation;
        public float Duration, CurrentTime;
        public Ease Easing;
        public UpdateType UpdateType;
        public Curve? EasingCurve;
        public EaseDelegate? CustomEase;
        public LoopType LoopType;
        public int LoopCount;
        public Action? OnStartCallback;
        public Vector4 Start, End;
        public EngineObject? Target;
        public TweenUpdate? UpdateCallback;
        public TweenSet? SetCallback;
        public TweenGet? GetCallback;
        public TweenHandle SequenceParent;
        public int SequenceStartIndex, SequenceEndIndex;
        public float SequenceTweenStartTime;

        /// <summary>
        /// A plain tween has 0 here, so the first child of a sequence must have an index above 0.
        /// </summary>
        public readonly bool IsSequenceTween() => SequenceStartIndex > 0;

        public readonly bool TweenStarted() => CurrentTime > 0;

        /// <summary>
        /// A callback that changes this tween's own entry in Tweens loses the change, because the
        /// copy is written back afterwards.
        /// </summary>
        public void Update(float deltaTime)
        {
            if (deltaTime > 0 && CurrentTime <= 0) OnStartCallback?.Invoke();
            CurrentTime += deltaTime;
            // Time is cut to Duration so that the last step lands on the end: at 0.9 of 1 second,
            // a step of 0.2 gives 1, not 1.1. A tween that hits Duration exactly lives until the
            // next step.
            if (CurrentTime > Duration)
            {
                CurrentTime = Duration;
                IsAlive = false;
            }
            float amount = EaseAmount(Duration <= 0 ? 1 : CurrentTime / Duration);
            UpdateCallback?.Invoke(amount, Start, End, Target);
            SetCallback?.Invoke(Start + (End - Start) * amount, Target);
            if (!IsSequenceTween()) return;
            for (int i = SequenceStartIndex; i <= SequenceEndIndex; i++)
            {
                var child = Tweens[i];
                // Children are written straight into the list. One with a later index than the
                // sequence already moves in this pass, an earlier one in the next. A start time
                // beyond the sequence's Duration is never reached.
                if (child.CurrentTime <= 0 && child.SequenceTweenStartTime <= CurrentTime) Tweens[i] = child with { IsPaused = false };
            }
        }

        /// <summary>
        /// A missing curve or callback throws, which makes UpdateTweens log the error and end the
        /// tween.
        /// </summary>
        public readonly float EaseAmount(float t) => Easing switch
        {
            Ease.AnimationCurve => (EasingCurve ?? throw new InvalidOperationException("Easing curve has not been set on this tween")).Evaluate(t),
            Ease.Custom => (CustomEase ?? throw new InvalidOperationException("Easing callback has not been set on this tween"))(t),
            _ => EaseFunc.Evaluate(Easing, t),
        };
    }
}
