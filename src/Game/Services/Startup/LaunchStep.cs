namespace Lumavale.Services;

public enum LaunchStep { DebugUser, Att, Adjust, Firebase, Analytics, UpdateIds, MaxSdk, Qonversion, Facebook, Cmp }
