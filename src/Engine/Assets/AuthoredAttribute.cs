namespace Lumavale.Engine;

/// <summary>Gives a field or property another name in authored files, clips and patches.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>Keeps a public field or settable property out of authored files; copies of an object don't take it over.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotAuthoredAttribute : Attribute;

/// <summary>
/// A text that names something (in a list each, in a map each key): one of the constants of that class, or what its <c>Parse</c> takes. A wrong name
/// is logged where an author wrote it. Where none is near, a component or an asset goes on without it, and any other data (a prize, an offer's stage) is left out.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Parameter)]
public sealed class NamesAttribute(Type kind) : Attribute
{
    public Type Kind => kind;
}

/// <summary>
/// A number (in a list each) that can't be smaller, however it comes to be. One that an author writes is logged and counts as not written. So where the
/// field's own value is smaller, it must be filled: without its amount a prize is left out. A list, be it of numbers or of rows, can't be empty then. On a class it holds for each number that has none of its own.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class)]
public sealed class AtLeastAttribute(double least) : Attribute
{
    public double Least => least;
}

/// <summary>A list with room for so many. What an author writes beyond them is logged and left out.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AtMostAttribute(int count) : Attribute
{
    public int Count => count;
}

/// <summary>A value of several numbers, of which the least counts for <see cref="AtLeastAttribute"/>.</summary>
interface IRange
{
    float Least { get; }
}

/// <summary>Of such an asset a part would be worse than nothing: what can't be guessed refuses the whole file. A row of data goes with one unknown field, and a component that lacks what it needs isn't seen.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AllOrNothingAttribute : Attribute;

/// <summary>Of such an asset a part is better than nothing: where the file was cut, it is what is left of it.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ForgivingAttribute : Attribute;

/// <summary>A component that needs another one on its object. Where a template can't be read whole, that is added.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsAttribute(Type type) : Attribute
{
    public Type Type => type;
}

/// <summary>Marks the list that takes every element that is named like no field of its parent: <c>Animator</c> holds <c>State</c>s without any element around them.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ItemsAttribute : Attribute;

/// <summary>Another way to write what other members hold. It is applied after them, and copies leave it out.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ShorthandAttribute : Attribute;
