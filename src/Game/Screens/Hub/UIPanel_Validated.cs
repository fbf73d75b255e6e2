namespace Lumavale.Screens.Hub;

/// <summary>A <see cref="UIPanel"/> whose first hook has a name of its own. A new panel needs no more than that one.</summary>
public class UIPanel_Validated : UIPanel
{
    protected override void OnInit() => OnInit_Validated();

    /// <summary>Runs once, when the panel is ready to be shown.</summary>
    protected virtual void OnInit_Validated() { }
}
