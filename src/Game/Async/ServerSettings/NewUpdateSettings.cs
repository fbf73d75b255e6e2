namespace Lumavale.Async;

public sealed class NewUpdateSettings
{
    public LocID UpdateDescLocId = 0;
    public string UpdateVersion = "1.0";
}
