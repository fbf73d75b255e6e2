// A namespace of its own, because the ground floor has another class of this name.
namespace Lumavale.Meta.QV;

/// <summary>The venues of weddings, in the order that <see cref="EnvironmentScene.Wedding"/> gives.</summary>
public sealed class EnvironmentSettings
{
    public EnvironmentSettings()
    {
        Environments = [.. from folder in VenueFolder.All
                           let wedding = Assets.Load<SceneObject>(folder.Template).Get<EnvironmentScene>()!.Wedding
                           where wedding > 0
                           orderby wedding
                           select new Environment { EnvironmentID = folder.Id }];
        if (Environments.Count == 0) throw new InvalidOperationException("No environment settings are configured!");
    }

    public List<Environment> Environments { get; set; }

    /// <summary>Returns the last one for any index outside the list.</summary>
    public Environment GetEnvironment(int environmentIndex) => GetEnvironmentUnclamped(environmentIndex) ?? Environments[^1];

    public Environment? GetEnvironmentUnclamped(int environmentIndex) => Environments.ElementAtOrDefault(environmentIndex);

    public Environment GetEnvironmentFromStringID(string environmentID) =>
        Environments.Find(environment => environment.EnvironmentID == environmentID)
        ?? throw new ArgumentException("Couldn't find environment settings for environment with ID " + environmentID);

    public sealed class Environment
    {
        public string EnvironmentID { get; set; } = "";
    }
}
