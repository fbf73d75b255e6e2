namespace Lumavale.Framework;

/// <summary>Marks a service that starts only where test services are wanted.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TestServiceAttribute : Attribute;
