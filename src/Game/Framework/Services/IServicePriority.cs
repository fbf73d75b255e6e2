namespace Lumavale.Framework;

/// <summary>When several services could start, the one with the highest priority starts first. A service without this interface has priority 0.</summary>
public interface IServicePriority : IService
{
    int ServicePriority { get; }
}
