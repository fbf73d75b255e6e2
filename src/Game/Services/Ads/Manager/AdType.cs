namespace Lumavale.Services;

[Flags]
public enum AdType { AppOpen = 1, Banner = 2, Interstitial = 4, RewardedVideo = 8 }
