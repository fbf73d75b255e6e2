namespace Lumavale.Utilities;

/// <summary>
/// The identity that an operating system keeps across reinstallations. The platforms of the game have no such store: nothing is ever linked,
/// and the device's own values count.
/// </summary>
[NotPatchable]
public static class Keychain
{
    public static string LinkedDeviceID { get => GetString(nameof(LinkedDeviceID)); set => SetString(nameof(LinkedDeviceID), value); }

    public static string LinkedVendorID => GetString(nameof(LinkedVendorID));

    public static string LinkedDeviceModel { get => GetString(nameof(LinkedDeviceModel)); set => SetString(nameof(LinkedDeviceModel), value); }

    public static string LinkedDeviceOS { get => GetString("LinkedOS"); set => SetString("LinkedOS", value); }

    public static void DeleteLinkedDeviceID() => DeleteKey(nameof(LinkedDeviceID));

    public static void DeleteLinkedDeviceModel() => DeleteKey(nameof(LinkedDeviceModel));

    public static void DeleteLinkedDeviceOS() => DeleteKey("LinkedOS");

    /// <summary>Ignores the default: an empty text means that nothing is linked.</summary>
    public static string GetString(string key, string defaultValue = "") => "";

    public static void SetString(string key, string value) { }

    public static void DeleteKey(string key) { }
}
