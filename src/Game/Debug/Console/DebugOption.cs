using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Lumavale.Debugging;

/// <summary>One <see cref="ListedAttribute">listed</see> member of an object, as the console reads, writes or runs it.</summary>
public sealed partial class DebugOption(object owner, MemberInfo member, ListedAttribute listing)
{
    public enum Kinds { ReadOnly, Switch, Number, Button }

    public string Name => member.Name;

    public string Label { get; } = listing.DisplayName ?? WordBreak.Replace(member.Name, " ");

    public ListedAttribute Listing => listing;

    public Kinds Kind => member switch
    {
        PropertyInfo { SetMethod.IsPublic: true } property => property.PropertyType == typeof(bool) ? Kinds.Switch : Kinds.Number,
        PropertyInfo => Kinds.ReadOnly,
        _ => Kinds.Button,
    };

    public object? Value
    {
        get => Call(Property.GetMethod!);
        set => Call(Property.SetMethod!, value);
    }

    /// <summary>The value as a number. A number that is set is rounded, because steps of .1 do not add up exactly, and brought into the listed range.</summary>
    public double Number
    {
        get => Convert.ToDouble(Value, CultureInfo.InvariantCulture);
        set => Value = Convert.ChangeType(Math.Clamp(Math.Round(value, 4), listing.Min, listing.Max), Property.PropertyType, CultureInfo.InvariantCulture);
    }

    PropertyInfo Property => (PropertyInfo)member;

    [GeneratedRegex("_|(?<=[a-z0-9])(?=[A-Z])|(?<=[A-Z])(?=[A-Z][a-z])")]
    private static partial Regex WordBreak { get; }

    /// <summary>All options, by category. In each category values come before buttons, both in the order of their declarations.</summary>
    public static DebugOption[] AllOf(object owner) =>
    [
        .. owner.GetType().GetMembers(BindingFlags.Public | BindingFlags.Instance)
            .OrderBy(member => member is MethodInfo).ThenBy(member => member.MetadataToken)
            .SelectMany(member => member.GetCustomAttributes<ListedAttribute>().Select(listing => new DebugOption(owner, member, listing)))
            .OrderBy(option => option.Listing.Category, StringComparer.OrdinalIgnoreCase),
    ];

    public Task Run() => Call((MethodInfo)member) as Task ?? Task.CompletedTask;

    /// <summary>True when each word of the search is found in the option's name, category or help.</summary>
    public bool Matches(string search) => search.ToLowerInvariant().Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .All($"{Name} {Label} {listing.Category} {listing.Help}".ToLowerInvariant().Contains);

    object? Call(MethodInfo method, params object?[] arguments) =>
        method.Invoke(owner, BindingFlags.DoNotWrapExceptions, binder: null, arguments, culture: null);
}
