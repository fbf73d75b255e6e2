namespace Lumavale.Services;

/// <summary>Att asks the system whether the player may be tracked, Cmp is the consent platform, and UpdateIds waits for the ids that others give.</summary>
public enum LaunchStep { DebugUser, Att, Adjust, Firebase, Analytics, UpdateIds, MaxSdk, Qonversion, Facebook, Cmp }
