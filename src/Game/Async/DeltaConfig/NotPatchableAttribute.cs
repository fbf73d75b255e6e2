namespace Lumavale.Async;

/// <summary>Keeps the server's documents away from a class, however they come to it. Whatever touches files, keys or logins has it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NotPatchableAttribute : Attribute;
