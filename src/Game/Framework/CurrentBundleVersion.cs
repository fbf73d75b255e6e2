using System.Reflection;

namespace Lumavale.Framework;

/// <summary>Tells the running game its version, the version of its content and the day it was built.</summary>
public sealed class CurrentBundleVersion : Asset
{
    public string version = "0.0.1";
    public string buildDate =
        typeof(CurrentBundleVersion).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(item => item.Key == "BuildDate").Value!;
    public string bundleVersion = "None";

    public static CurrentBundleVersion Instance => Assets.Load<CurrentBundleVersion>("framework/version");

    public static string Version => Instance.version;

    public static string BundleVersion => Instance.bundleVersion;

    public static string BuildDate => Instance.buildDate;
}
