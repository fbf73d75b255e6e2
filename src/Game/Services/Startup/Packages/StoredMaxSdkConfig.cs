/*
 * Holds the advert library's key as an asset; no launch step reads it.
 */
namespace Lumavale.Services;

[NotPatchable]
public sealed class StoredMaxSdkConfig : Asset
{
    public string SdkKey { get; set; } = "";

    public static StoredMaxSdkConfig CreateNew(string sdkKey) => new() { SdkKey = sdkKey };

    public void UpdateSdkKey(string sdkKey) => SdkKey = sdkKey;
}
