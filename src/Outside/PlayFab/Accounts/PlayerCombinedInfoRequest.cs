/*
 * Switches for the parts of PlayerCombinedInfo that a login should bring; each one is off until it
 * is set.
 */
namespace Lumavale.Outside.PlayFab;

/// <summary>The data that is to come with a login.</summary>
public sealed record PlayerCombinedInfoRequest
{
    /// <summary>
    /// Makes a new request at each read, so changing one leaves later ones alone. It turns on all
    /// the switches but leaves TitleDataKeys and ProfileConstraints null, so it narrows neither.
    /// </summary>
    public static PlayerCombinedInfoRequest Everything => new()
    {
        GetPlayerProfile = true,
        GetPlayerStatistics = true,
        GetTitleData = true,
        GetUserAccountInfo = true,
        GetUserData = true,
        GetUserInventory = true,
        GetUserVirtualCurrency = true,
    };

    public bool GetPlayerProfile { get; set; }
    public bool GetPlayerStatistics { get; set; }
    public bool GetTitleData { get; set; }
    public bool GetUserAccountInfo { get; set; }
    public bool GetUserData { get; set; }
    public bool GetUserInventory { get; set; }
    public bool GetUserVirtualCurrency { get; set; }
    public List<string>? TitleDataKeys { get; set; }
    public ProfileConstraints? ProfileConstraints { get; set; }
}
