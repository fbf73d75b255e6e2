namespace Lumavale.UI;

/// <summary>Some panels, such as those that are active at one moment.</summary>
public sealed class PanelSet : HashSet<PanelID>
{
    public PanelSet() { }

    public PanelSet(IEnumerable<PanelID> ids) : base(ids) { }

    public PanelSet Clone() => new(this);
}
