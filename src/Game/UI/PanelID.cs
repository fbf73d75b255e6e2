namespace Lumavale.UI;

/// <summary>Names a panel. Missing, empty and blank ids are all the same: no panel.</summary>
public readonly record struct PanelID(string? panelId)
{
    public static PanelID None => default;

    public static implicit operator PanelID(string? id) => new(id);

    public override string ToString() => string.IsNullOrWhiteSpace(panelId) ? "<None>" : panelId;
}
