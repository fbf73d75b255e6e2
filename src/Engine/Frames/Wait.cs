using System.Threading.Tasks.Sources;

namespace Lumavale.Engine;

/// <summary>
/// Waits for later frames. No wait ends in the frame in which it starts, except <see cref="At"/> when its point is still ahead. What follows the await runs
/// inside the frame, at <see cref="FramePoint.Awaits"/> or the point that was named. A cancelled wait throws <see cref="OperationCanceledException"/> when
/// its point comes; a token that is cancelled beforehand ends it at once. Each wait can be awaited once.
/// </summary>
public static class Wait
{
    static readonly Queue[] queues = [.. Enumerable.Range(0, (int)FramePoint.EndOfFrame + 1).Select(_ => new Queue())];

    public static ValueTask NextFrame(CancellationToken token = default) => Frames(1, token);

    public static ValueTask Frames(int count, CancellationToken token = default) =>
        Begin(FramePoint.Awaits, Kind.Frame, Time.Frame + Math.Max(1, count), null, token);

    /// <summary>Waits in game time: longer when <see cref="Time.Scale"/> is small, for ever when it is 0.</summary>
    public static ValueTask Seconds(float seconds, CancellationToken token = default) =>
        Begin(FramePoint.Awaits, Kind.Time, Time.Now + seconds, null, token);

    public static ValueTask RealSeconds(float seconds, CancellationToken token = default) =>
        Begin(FramePoint.Awaits, Kind.UnscaledTime, Time.UnscaledNow + seconds, null, token);

    /// <summary>Tests the condition once a frame, beginning with the next one.</summary>
    public static ValueTask Until(Func<bool> condition, CancellationToken token = default) =>
        Begin(FramePoint.Awaits, Kind.Condition, 0, condition, token);

    /// <summary>Waits until a frame reaches this point, be it the current frame or the next one.</summary>
    public static ValueTask At(FramePoint point, CancellationToken token = default) => Begin(point, Kind.Point, due: 0, condition: null, token);

    internal static void Run(FramePoint point) => queues[(int)point].Run();

    internal static void Reset()
    {
        foreach (var queue in queues) queue.Clear();
    }

    static ValueTask Begin(FramePoint point, Kind kind, double due, Func<bool>? condition, CancellationToken token)
    {
        MainThread.Require("Waiting for a frame");
        if (token.IsCancellationRequested) return ValueTask.FromCanceled(token);
        var source = Source.Take();
        source.Start(kind, due, condition, token);
        queues[(int)point].Add(source);
        return new ValueTask(source, source.Version);
    }

    enum Kind { Point, Frame, Time, UnscaledTime, Condition }

    /// <summary>The waits of one point, in the order in which they began.</summary>
    sealed class Queue
    {
        readonly List<Source> waits = [];

        public void Add(Source source) => waits.Add(source);

        public void Clear() => waits.Clear();

        public void Run()
        {
            int count = waits.Count; // what is added meanwhile belongs to the next frame
            int kept = 0;
            for (int i = 0; i < count; i++)
            {
                var source = waits[i];
                if (!source.TryComplete()) waits[kept++] = source;
            }
            if (kept < count) waits.RemoveRange(kept, count - kept);
        }
    }

    /// <summary>One wait, used again after its result has been read. The continuation runs inside <see cref="TryComplete"/>.</summary>
    sealed class Source : IValueTaskSource
    {
        static readonly Stack<Source> free = new();

        /// <summary>Takes the place of the continuation once the wait has ended.</summary>
        static readonly Action<object?> finished = _ => { };

        Kind kind;
        double due; // the number of a frame, or a time in seconds
        int startFrame;
        Func<bool>? condition;
        CancellationToken token;
        Exception? error;
        Action<object?>? continuation;
        object? state;

        public short Version { get; private set; }

        public static Source Take() => free.TryPop(out var source) ? source : new Source();

        public void Start(Kind kind, double due, Func<bool>? condition, CancellationToken token)
        {
            this.kind = kind;
            this.due = due;
            this.condition = condition;
            this.token = token;
            startFrame = Time.Frame;
        }

        public bool TryComplete()
        {
            try
            {
                token.ThrowIfCancellationRequested();
                if (!IsDue()) return false;
            }
            catch (Exception failure) { error = failure; }

            var next = continuation;
            continuation = finished;
            next?.Invoke(state);
            return true;
        }

        bool IsDue() => kind switch
        {
            Kind.Point => true,
            Kind.Frame => Time.Frame >= due,
            _ when Time.Frame == startFrame => false,
            Kind.Time => Time.Now >= due,
            Kind.UnscaledTime => Time.UnscaledNow >= due,
            _ => condition!(),
        };

        public ValueTaskSourceStatus GetStatus(short version)
        {
            Check(version);
            return !ReferenceEquals(continuation, finished) ? ValueTaskSourceStatus.Pending
                : error == null ? ValueTaskSourceStatus.Succeeded
                : error is OperationCanceledException ? ValueTaskSourceStatus.Canceled
                : ValueTaskSourceStatus.Faulted;
        }

        public void OnCompleted(Action<object?> next, object? nextState, short version, ValueTaskSourceOnCompletedFlags flags)
        {
            Check(version);
            if (ReferenceEquals(continuation, finished)) next(nextState);
            else
            {
                state = nextState;
                continuation = next;
            }
        }

        public void GetResult(short version)
        {
            Check(version);
            if (!ReferenceEquals(continuation, finished)) throw new InvalidOperationException("A frame can't be waited for by blocking");
            var failure = error;
            Version++;
            condition = null;
            token = default;
            error = null;
            continuation = null;
            state = null;
            free.Push(this);
            if (failure != null) System.Runtime.ExceptionServices.ExceptionDispatchInfo.Throw(failure);
        }

        void Check(short version)
        {
            if (version != Version) throw new InvalidOperationException("This wait has ended and can't be awaited a second time");
        }
    }
}
