/*
 * Key strings for analytics SDKs, held by AnalyticsOverrides and so part of its asset.
 */
namespace Lumavale.Services;

[NotPatchable]
public sealed class AnalyticsSDKKeys
{
    public string qonversionApiKey = "";
}
