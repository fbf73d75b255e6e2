namespace Lumavale.Match3.View;

/// <summary>Lets an unattended game do something other than press a button.</summary>
public sealed class AIAutoCallback : AIAutoPressButton
{
    public EventList OnActivate { get; set; } = new();

    public override bool TryActivate()
    {
        OnActivate.Invoke();
        return true;
    }
}
