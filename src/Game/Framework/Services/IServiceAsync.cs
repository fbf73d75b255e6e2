namespace Lumavale.Framework;

/// <summary>A service whose start-up steps take their time. A step that fails or is cancelled fails the start of the game.</summary>
public interface IServiceAsync : IServiceLoadingMessage
{
    /// <inheritdoc cref="IServiceStandard.InitEssentials"/>
    Task InitEssentials();

    /// <inheritdoc cref="IServiceStandard.InitFinal"/>
    Task InitFinal();
}
