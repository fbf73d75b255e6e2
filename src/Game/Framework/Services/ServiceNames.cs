namespace Lumavale.Framework;

/// <summary>For authored lists of services: refuses any other class.</summary>
static class ServiceNames
{
    public static string Parse(string name) => typeof(IService).IsAssignableFrom(GameTypes.Find(GameTypes.Parse(name))) ? name
        : throw new UnknownNameException($"\"{name}\" is no service", name, TypeTable.All(typeof(IService)).Select(service => service.Name));
}
