namespace Lumavale.Framework;

/// <summary>A service whose start-up steps are done when they return.</summary>
public interface IServiceStandard : IService
{
    /// <summary>Runs when all services that this one depends on have finished theirs.</summary>
    void InitEssentials();

    /// <summary>Runs when every service has finished its essentials.</summary>
    void InitFinal();
}
