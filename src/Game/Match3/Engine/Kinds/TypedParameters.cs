namespace Lumavale.Match3;

/// <summary>Reads the parameters of kinds that know the type of each. An error tells the author which parameter is wrong, and why.</summary>
public static class TypedParameters
{
    /// <param name="types">The types of the kind's parameters, in their order.</param>
    public static T Read<T>(BaseArchetype kind, int index, string text, params ReadOnlySpan<Type> types)
    {
        var type = typeof(T);
        if (index < 0 || index >= types.Length || types[index] != type)
        {
            throw new ArgumentException(
                $"Parameter index was out of bounds or an invalid type was used ({type} specified for parameter #{index}) for tile archetype '{kind.Name}'");
        }
        return Parse(type, text) is T value
            ? value
            : throw new FormatException(
                $"Could not parse '{text}' to type {(type == typeof(int) ? $"'{type}'" : type)} for tile archetype '{kind.Name}' parameter {index}");
    }

    static object? Parse(Type type, string text)
    {
        if (type == typeof(bool)) return bool.TryParse(text, out bool truth) ? truth : null;
        if (type == typeof(int)) return int.TryParse(text, out int number) ? number : null;
        return Enum.TryParse(type, text, out object? member) && Enum.IsDefined(type, member) ? member : null;
    }
}
