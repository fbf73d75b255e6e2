namespace Lumavale.Services;

public sealed class MockBannerAd : MockAd, IMockBannerAd;
