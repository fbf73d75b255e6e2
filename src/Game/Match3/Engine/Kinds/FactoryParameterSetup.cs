namespace Lumavale.Match3;

public enum ParameterType { StringList = 0, Integer = 1, String = 2 }

/// <summary>
/// A parameter that a factory takes from a level's entry. Only <see cref="PossibleValues"/> is checked; type and range tell authors what to write.
/// </summary>
public sealed class FactoryParameterSetup
{
    public string Description { get; set; } = "";

    public string[] PossibleValues { get; set; } = [];

    public ParameterType ParameterType { get; set; }

    public int IntegerMinValue { get; set; }

    public int IntegerMaxValue { get; set; }

    /// <summary>
    /// Splits the parameters of a level's entry at each '/', and returns one text for each parameter that the factory declares. A value that is missing or not
    /// possible becomes the first possible one.
    /// </summary>
    public static string[] Resolve(BaseFactory? factory, string? parameters)
    {
        if (factory == null || factory.Parameters.Length == 0) return [];
        string[] given = string.IsNullOrEmpty(parameters) ? [] : parameters.Split('/');
        string[] resolved = new string[factory.Parameters.Length];
        for (int i = 0; i < resolved.Length; i++)
        {
            string[] possible = factory.Parameters[i].PossibleValues;
            resolved[i] = i < given.Length ? given[i] : "";
            if (possible.Length > 0 && !possible.Contains(resolved[i])) resolved[i] = possible[0];
        }
        return resolved;
    }
}
