using System.Reflection;

namespace Lumavale.Framework;

/// <summary>One service to start: its class, the template that carries it when it is a component, and what it waits for.</summary>
sealed class InitServiceData(Type serviceType, SceneObject? serviceTemplate)
{
    public Type ServiceType => serviceType;

    public SceneObject? ServiceTemplate => serviceTemplate;

    /// <summary>The services that this one depends on. <see cref="ServiceTypeSearcher"/> adds those that ask to precede it.</summary>
    public List<Type> Dependencies { get; } = [.. serviceType.GetCustomAttribute<DependsOnAttribute>()?.Types.Distinct() ?? []];
}
