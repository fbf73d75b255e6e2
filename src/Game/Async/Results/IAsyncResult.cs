namespace Lumavale.Async;

/// <summary>An <see cref="IAsyncOperation"/> that yields a value, which can also be awaited.</summary>
public interface IAsyncResult<TResult> : IAsyncOperation
{
    TResult? Result { get; }
    Task<TResult> Task { get; }

    event Action<TResult>? OnSuccessResult;
}
