namespace Lumavale.Framework;

/// <summary>Finds a service by its class, a base class or an interface, from the moment its start-up begins. After the first call for a type this is a read of one field.</summary>
public static class Service
{
    /// <summary>Throws when there is no such service.</summary>
    public static T Get<T>() where T : class => ServiceProvider.GetService<T>();

    public static T? TryGet<T>() where T : class => ServiceProvider.TryGetService<T>();

    /// <summary>Every service that is a <typeparamref name="T"/>, started or not.</summary>
    public static T[] GetAll<T>() where T : class => ServiceProvider.GetServices<T>();
}
