namespace Lumavale.Async;

/// <summary>A part of the server's document that the game doesn't use.</summary>
public sealed class NewUpdateSettings
{
    public LocID UpdateDescLocId = 0;
    public string UpdateVersion = "1.0";
}
