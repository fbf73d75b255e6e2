namespace Lumavale.Framework;

/// <summary>
/// Marks a long-lived part of the game of which there is one, started by the <see cref="ServiceProvider"/> and found with <c>Service.Get</c>. A service
/// that has something to do at the start is also an <see cref="IServiceStandard"/>, <see cref="IServiceAsync"/> or <see cref="IServiceRoutine"/>.
/// </summary>
public interface IService;
