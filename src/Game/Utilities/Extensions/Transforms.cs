namespace Lumavale.Utilities;

public static class Transforms
{
    /// <summary>The names from the root down to the object, joined with "/"; empty for null.</summary>
    public static string GetFullName(SceneObject? target) =>
        target == null ? ""
        : target.Parent == null ? target.Name
        : $"{GetFullName(target.Parent)}/{target.Name}";
}
