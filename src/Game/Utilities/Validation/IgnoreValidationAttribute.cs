namespace Lumavale.Utilities;

/// <summary>An authored member that may stay empty; see <see cref="ComponentExtensions"/>.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class IgnoreValidationAttribute : Attribute;
