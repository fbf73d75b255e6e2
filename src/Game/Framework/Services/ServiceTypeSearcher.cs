using System.Reflection;

namespace Lumavale.Framework;

/// <summary>Finds out from the settings which services to start.</summary>
sealed class ServiceTypeSearcher(GameSettings gameSettings, bool includeTestServices)
{
    /// <summary>In the order of the settings.</summary>
    public List<InitServiceData> CreateInitServiceData()
    {
        var records = new List<InitServiceData>();
        foreach (var type in FindServiceTypes())
        {
            bool isComponent = typeof(Component).IsAssignableFrom(type);
            var template = isComponent ? gameSettings.ServiceTemplates.Find(t => t.Components.Any(type.IsInstanceOfType)) : null;
            if (!isComponent || template != null) records.Add(new InitServiceData(type, template));
            else if (!type.IsDefined(typeof(OptionalAttribute), inherit: false))
                gameSettings.LeaveOut(type, $"{type.Name} is a Component based service, but has no assigned SceneObject or catalog in game settings");
        }

        var byType = records.ToDictionary(record => record.ServiceType);
        foreach (var record in records)
            foreach (var later in record.ServiceType.GetCustomAttribute<InitPrecedesAttribute>(inherit: false)?.Types ?? [])
                if (byType.TryGetValue(later, out var waiting) && !waiting.Dependencies.Contains(record.ServiceType))
                    waiting.Dependencies.Add(record.ServiceType);
        return records;
    }

    /// <summary>What the game needs and nobody names starts all the same, where only one class can be meant.</summary>
    List<Type> FindServiceTypes()
    {
        var types = GameTypes.FindAll(gameSettings.ServiceTypes)
            .FindAll(type => !type.IsAbstract && (includeTestServices || !type.IsDefined(typeof(TestServiceAttribute))));
        foreach (var type in types.ToArray())
        {
            if (gameSettings.PartOf(type) is not { } part || !gameSettings.Needs(type)) continue;
            foreach (var wanted in (type.GetCustomAttribute<DependsOnAttribute>()?.Types ?? []).Concat(type.GetCustomAttribute<InjectAttribute>()?.Types ?? []))
            {
                if (types.Exists(wanted.IsAssignableFrom) || MostDerived([.. TypeTable.All(wanted)]) is not [var meant] || typeof(Component).IsAssignableFrom(meant)) continue;
                Assets.Report(part, $"{nameof(gameSettings.ServiceTypes)}: {type.Name} needs {meant.Name}, which no file names");
                types.Add(meant);
            }
        }
        return MostDerived(types);
    }

    /// <summary>Of a family of classes only that one starts.</summary>
    static List<Type> MostDerived(List<Type> types) => types.FindAll(type => !types.Exists(other => other.IsSubclassOf(type)));
}
