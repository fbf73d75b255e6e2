namespace Lumavale.Framework;

/// <summary>
/// Marks a long-lived part of the game of which there is one, started by the <see cref="ServiceProvider"/> and found with
/// <c>Service.Get</c>. What happens at the start is said by <see cref="IServiceStandard"/>, <see cref="IServiceAsync"/> or
/// <see cref="IServiceRoutine"/>; a service may do without.
/// </summary>
public interface IService;
