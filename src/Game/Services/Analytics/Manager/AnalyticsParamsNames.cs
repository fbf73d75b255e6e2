namespace Lumavale.Services;

/// <summary>Parameter names for the <see cref="AnalyticsManager"/>. The game's own events use <see cref="AnalyticsParameterNames"/>.</summary>
public sealed class AnalyticsParamsNames
{
    public string sessionLength = nameof(sessionLength);
    public string totalGamePlayTime = nameof(totalGamePlayTime);
    public string orderId = nameof(orderId);
    public string productId = nameof(productId);
    public string price = nameof(price);
    public string currencyCode = nameof(currencyCode);
    public string adEvent = nameof(adEvent);
    public string adType = nameof(adType);
    public string adPlacement = nameof(adPlacement);
}
