namespace Lumavale.Match3;

/// <summary>An authored target of a goal.</summary>
public interface ITargetInterface
{
    /// <summary>The same for one kind, different for two.</summary>
    string TargetIdentifier { get; }

    string TargetName { get; }

    int RequiredCount { get; }
}
