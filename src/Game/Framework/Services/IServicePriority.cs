namespace Lumavale.Framework;

/// <summary>Of several services that could start, the one with the highest priority does; without this it counts as 0.</summary>
public interface IServicePriority : IService
{
    int ServicePriority { get; }
}
