namespace Lumavale.Async;

/// <summary>A part of the server's document that the game doesn't use.</summary>
public sealed class OrvaneEventsSetting
{
    public bool EventsEnabled;
    public string EndpointUrl = "";
}
