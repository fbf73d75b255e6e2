namespace Lumavale.Meta;

/// <summary>A task was bought, and the backend is about to be told. <see cref="TaskIndex"/> is its id.</summary>
public readonly record struct TaskCompleteEvent(string EnvironmentName, int WeddingIndex, int TaskIndex, bool IsFinalTask);
