namespace Lumavale.Match3.View;

/// <summary>For a screen that knows best which of its buttons an unattended game should press.</summary>
public sealed class AIAutoCall : AIAutoPressButton
{
    public required EventList Do { get; set; }

    public override bool TryActivate()
    {
        Do.Invoke();
        return true;
    }
}
