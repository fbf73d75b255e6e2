namespace Lumavale.Engine;

/// <summary>
/// Keeps the server's documents away from a class or a method, in whatever way they try to reach it. It is needed on all that touches files, keys, logins or
/// consents, opens an address or deletes the player, also through other methods. Buttons have it, too: only a player presses them.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
public sealed class NotPatchableAttribute : Attribute;
