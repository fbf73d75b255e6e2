namespace Lumavale.Framework;

/// <summary>
/// What one part of the game adds to the start. <see cref="GameSettings"/> joins all files that are called "services" or lie in a folder of that name.
/// Classes are given by name.
/// </summary>
public class ServiceSettings : Asset
{
    /// <summary>The services to start.</summary>
    public List<string> ServiceTypes { get; set; } = [];

    /// <summary>Other classes whose static fields receive services.</summary>
    public List<string> DependTypes { get; set; } = [];

    /// <summary>The classes with methods marked <see cref="FSMContructorAttribute"/>.</summary>
    public List<string> FSMConstructTypes { get; set; } = [];

    /// <summary>The templates of all services that are components.</summary>
    public List<SceneObject> ServiceTemplates { get; set; } = [];
}
