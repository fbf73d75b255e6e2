namespace Lumavale.Utilities;

/// <summary>Marks an authored member that may stay empty; see <see cref="ComponentExtensions"/>.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class IgnoreValidationAttribute : Attribute;
