namespace Lumavale.Utilities;

/// <summary>A set of platforms, for whatever applies to some of them only. The bits are stored in files and never change their meaning.</summary>
[Flags]
public enum PlatformFlags
{
    Empty = 0,
    MacEditor = 1 << 0,
    Mac = 1 << 1,
    Windows = 1 << 2,
    WindowsEditor = 1 << 3,
    IOS = 1 << 4,
    Android = 1 << 5,
    Linux = 1 << 6,
    LinuxEditor = 1 << 7,
    Web = 1 << 8,
    UniversalWindowsArm = 1 << 9,
    PlayStation4 = 1 << 10,
    XboxOne = 1 << 11,
    TvOS = 1 << 12,
    Switch = 1 << 13,
    Stadia = 1 << 14,
    XboxSeriesGdk = 1 << 15,
    XboxOneGdk = 1 << 16,
    PlayStation5 = 1 << 17,
    EmbeddedLinuxArm64 = 1 << 18,
    EmbeddedLinuxArm32 = 1 << 19,
    EmbeddedLinuxX64 = 1 << 20,
    EmbeddedLinuxX86 = 1 << 21,
    LinuxServer = 1 << 22,
    WindowsServer = 1 << 23,
    MacServer = 1 << 24,
    QnxArm32 = 1 << 25,
    QnxArm64 = 1 << 26,
    QnxX64 = 1 << 27,
    QnxX86 = 1 << 28,
    VisionOS = 1 << 29,
    Everything = -1,
}

public static class Platform
{
    /// <summary>The one platform that the game runs on.</summary>
    public static PlatformFlags Current { get; } =
        OperatingSystem.IsAndroid() ? PlatformFlags.Android
        : OperatingSystem.IsIOS() ? PlatformFlags.IOS
        : OperatingSystem.IsWindows() ? PlatformFlags.Windows
        : OperatingSystem.IsMacOS() ? PlatformFlags.Mac
        : PlatformFlags.Linux;
}
