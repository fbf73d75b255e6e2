namespace Lumavale.Framework;

/// <summary>Tells the running game its version, the version of its content and the day it was built.</summary>
public sealed class CurrentBundleVersion : Asset
{
    public string version = "0.0.1";
    public string buildDate = "2023-08-15";
    public string bundleVersion = "None";
}
