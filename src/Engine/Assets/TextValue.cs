using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Lumavale.Engine;

/// <summary>
/// Reads a single value from its authored text: numbers, flags, names of an enumeration, vectors ("1 2"), every type with a public static
/// <c>Parse(string)</c>, and lists of such values, separated by commas.
/// </summary>
public static class TextValue
{
    /// <summary>False when values of this type aren't written as text.</summary>
    public static bool CanRead(Type type)
    {
        if (type == typeof(string) || type == typeof(Type)) return true;
        if (type == typeof(Vector2) || type == typeof(Vector3)) return true;
        if (type.IsEnum || type.IsPrimitive || ParseMethod(type) != null) return true;
        var inner = Nullable.GetUnderlyingType(type) ?? ElementType(type);
        return inner != null && CanRead(inner);
    }

    /// <summary>Throws a <see cref="FormatException"/>, whatever is wrong with the text.</summary>
    public static object? Read(string text, Type type)
    {
        try { return ReadAny(text, type); }
        catch (Exception error) when (error is OverflowException or ArgumentException) { throw new FormatException(error.Message, error); }
    }

    static object? ReadAny(string text, Type type)
    {
        if (type == typeof(string)) return text;
        if (Nullable.GetUnderlyingType(type) is { } inner) return text == "" ? null : Read(text, inner);
        if (type.IsEnum) return ReadName(text, type);
        if (type == typeof(bool))
            return text switch { "true" => true, "false" => false, _ => throw new FormatException($"\"{text}\" is neither true nor false") };
        if (type.IsPrimitive) return ReadNumber(text, type);
        if (type == typeof(Vector2)) return ReadVector(text);
        if (type == typeof(Vector3)) return ReadVector3(text);
        if (type == typeof(Type)) return TypeTable.Find(text, typeof(object)) ?? throw new FormatException($"There is no class \"{text}\"");
        if (ParseMethod(type) is { } parse)
        {
            try { return parse.Invoke(null, parse.GetParameters().Length == 1 ? [text] : [text, CultureInfo.InvariantCulture]); }
            catch (TargetInvocationException error) { throw error.InnerException!; }
        }
        if (ElementType(type) is { } element) return MakeList(type, [.. Split(text).Select(part => Read(part, element))]);
        throw new FormatException($"A {type.Name} can't be written as text");
    }

    static object ReadNumber(string text, Type type)
    {
        if (type == typeof(float)) return NumberText.Read(text);
        try { return Convert.ChangeType(text, type, CultureInfo.InvariantCulture); }
        catch (FormatException) { throw new FormatException($"\"{text}\" is no {type.Name}"); }
    }

    /// <summary>Reads a member of an enumeration from its name; of flags several, with "|" or commas between them. Numbers are refused.</summary>
    public static T ReadName<T>(string text) where T : struct, Enum => (T)ReadName(text, typeof(T));

    static object ReadName(string text, Type type)
    {
        string[] names = Enum.GetNames(type);
        string[] wanted = type.IsDefined(typeof(FlagsAttribute), false) ? text.Split(['|', ','], StringSplitOptions.TrimEntries) : [text.Trim()];
        if (!wanted.All(names.Contains)) throw new FormatException($"\"{text}\" is none of {string.Join(", ", names)}");
        return Enum.Parse(type, string.Join(',', wanted));
    }

    /// <summary>Splits the text of a list at its commas.</summary>
    internal static string[] Split(string text) => text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The type of the items in a list or array; null for other types.</summary>
    public static Type? ElementType(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        if (!type.IsGenericType || typeof(IDictionary).IsAssignableFrom(type)) return null;
        bool isList = typeof(IList).IsAssignableFrom(type) || (type.IsInterface && typeof(IEnumerable).IsAssignableFrom(type));
        return isList ? type.GetGenericArguments()[0] : null;
    }

    /// <summary>An array or list of the given type with these items.</summary>
    public static object MakeList(Type type, IReadOnlyList<object?> items)
    {
        var element = ElementType(type)!;
        if (!type.IsArray && !type.IsInterface)
        {
            var list = (IList)TypeTable.Create(type);
            foreach (object? item in items) list.Add(item);
            return list;
        }
        var array = Array.CreateInstance(element, items.Count);
        for (int i = 0; i < items.Count; i++) array.SetValue(items[i], i);
        return array;
    }

    /// <summary>Two numbers, or one for both.</summary>
    static Vector2 ReadVector(string text) => NumberText.ReadAll(text) switch
    {
        [var both] => new Vector2(both),
        [var x, var y] => new Vector2(x, y),
        _ => throw new FormatException("Two numbers are wanted"),
    };

    /// <summary>Three numbers, two (the third is 0), or one for all.</summary>
    static Vector3 ReadVector3(string text) => NumberText.ReadAll(text) switch
    {
        [var all] => new Vector3(all),
        [var x, var y] => new Vector3(x, y, 0),
        [var x, var y, var z] => new Vector3(x, y, z),
        _ => throw new FormatException("Three numbers are wanted"),
    };

    static MethodInfo? ParseMethod(Type type) =>
        type.GetMethod("Parse", BindingFlags.Static | BindingFlags.Public, [typeof(string)])
        ?? type.GetMethod("Parse", BindingFlags.Static | BindingFlags.Public, [typeof(string), typeof(IFormatProvider)]);
}
