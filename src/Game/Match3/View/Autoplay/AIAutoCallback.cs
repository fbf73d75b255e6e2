namespace Lumavale.Match3.View;

/// <summary>Where an unattended game does something else than to press a button.</summary>
public sealed class AIAutoCallback : AIAutoPressButton
{
    public EventList OnActivate { get; set; } = new();

    public override bool TryActivate()
    {
        OnActivate.Invoke();
        return true;
    }
}
