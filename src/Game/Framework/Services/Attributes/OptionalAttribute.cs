namespace Lumavale.Framework;

/// <summary>Marks a service component that is left out, instead of failing the start, when no template carries it.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class OptionalAttribute : Attribute;
