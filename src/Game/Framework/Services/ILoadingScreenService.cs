namespace Lumavale.Framework;

/// <summary>Progress that a loading screen may show.</summary>
public interface ILoadingScreenService
{
    string LoadingScreenMessage { get; }

    /// <summary>From 0 to 1.</summary>
    float PercentComplete { get; }
}
