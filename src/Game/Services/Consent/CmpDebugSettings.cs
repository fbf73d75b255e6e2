using System.Security.Cryptography;
using System.Text;

namespace Lumavale.Services;

/// <summary>Lets test devices pretend to be in another region.</summary>
public sealed class CmpDebugSettings
{
    public CmpDebugGeography DebugGeography { get; set; }

    /// <summary>SHA-256 of the devices' ids, in capitals.</summary>
    public List<string> TestDeviceHashedIds { get; set; } = [];

    /// <summary>Whether the player must be asked on this device; null when the platform decides.</summary>
    public bool? MustAsk => DebugGeography != CmpDebugGeography.Disabled && IsTestDevice ? DebugGeography == CmpDebugGeography.EEA : null;

    bool IsTestDevice => TestDeviceHashedIds.Contains(Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(Device.UniqueId))));
}
