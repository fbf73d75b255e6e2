namespace Lumavale.Async;

/// <summary>An error that the player may be able to mend. <see cref="AsyncCall"/> shows the explanation, and offers to try again.</summary>
public interface IExplainedError
{
    /// <summary>Null when it is an error like any other.</summary>
    LocID? Explanation { get; }

    Remedy? Remedy => null;
}
