namespace Lumavale.Async;

public sealed class OrvaneEventsSetting
{
    public bool EventsEnabled;
    public string EndpointUrl = "";
}
