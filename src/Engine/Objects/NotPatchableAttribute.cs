namespace Lumavale.Engine;

/// <summary>
/// Keeps the server's documents away from a class or a method, however they come to it. Whatever touches files, keys, logins or consents, or
/// opens an address, has it, and so has what opens one, or deletes the player, by calling another. Buttons have it, too: only a player presses them.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
public sealed class NotPatchableAttribute : Attribute;
