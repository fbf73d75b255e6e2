using System.Reflection;

namespace Lumavale.Framework;

/// <summary>Finds out from the settings which services to start.</summary>
sealed class ServiceTypeSearcher(GameSettings gameSettings, bool includeTestServices)
{
    /// <summary>One record for each service to start, in the order of the settings.</summary>
    public List<InitServiceData> CreateInitServiceData()
    {
        var records = new List<InitServiceData>();
        foreach (var type in FindServiceTypes())
        {
            bool isComponent = typeof(Component).IsAssignableFrom(type);
            var template = isComponent ? gameSettings.ServiceTemplates.Find(t => t.Components.Any(type.IsInstanceOfType)) : null;
            if (!isComponent || template != null) records.Add(new InitServiceData(type, template));
            else if (!type.IsDefined(typeof(OptionalAttribute), inherit: false))
                throw new InvalidOperationException(
                    $"{type.Name} is a Component based service, but has no assigned SceneObject or catalog in game settings");
        }

        var byType = records.ToDictionary(record => record.ServiceType);
        foreach (var record in records)
            foreach (var later in record.ServiceType.GetCustomAttribute<InitPrecedesAttribute>(inherit: false)?.Types ?? [])
                if (byType.TryGetValue(later, out var waiting) && !waiting.Dependencies.Contains(record.ServiceType))
                    waiting.Dependencies.Add(record.ServiceType);
        return records;
    }

    /// <summary>The services to start. Of a class and the classes derived from it, only the most derived one starts.</summary>
    List<Type> FindServiceTypes()
    {
        var types = GameTypes.FindAll(gameSettings.ServiceTypes)
            .FindAll(type => !type.IsAbstract && (includeTestServices || !type.IsDefined(typeof(TestServiceAttribute))));
        return types.FindAll(type => !types.Exists(other => other.IsSubclassOf(type)));
    }
}
