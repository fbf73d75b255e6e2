using System.Reflection;

namespace Lumavale.Utilities;

/// <summary>The version and the revision of the source that the program was built from.</summary>
public static class VersionNumber
{
    public static string Version_Major => Part(0);

    public static string Version_Minor => Part(1);

    /// <summary>The revision; empty for a build outside the repository.</summary>
    public static string SSH_ID { get; } =
        typeof(VersionNumber).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+').ElementAtOrDefault(1) ?? "";

    public static string BuildDate => CurrentBundleVersion.BuildDate;

    static string Part(int index) => CurrentBundleVersion.Version.Split('.').ElementAtOrDefault(index) ?? "0";
}
