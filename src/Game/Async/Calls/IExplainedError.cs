namespace Lumavale.Async;

/// <summary>An error that the player may be able to mend. A guarded call tells it in these words, and offers to try again.</summary>
public interface IExplainedError
{
    /// <summary>None where it is an error like any other.</summary>
    LocID? Explanation { get; }

    Remedy? Remedy => null;
}
