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

/// <summary>Marks the list that takes every child element whose name is no field: <c>Animator</c> holds <c>State</c>s without any element around them.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ItemsAttribute : Attribute;

/// <summary>Marks a property that is another way to write what other members hold. It is applied after them and never copied.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ShorthandAttribute : Attribute;
