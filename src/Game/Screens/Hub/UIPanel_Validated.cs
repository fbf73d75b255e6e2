namespace Lumavale.Screens.Hub;

/// <summary>The base of the hub's panels. Their fields have been checked by the reader when the hook runs.</summary>
public class UIPanel_Validated : UIPanel
{
    protected override void OnInit() => OnInit_Validated();

    /// <summary>Runs once, when the panel is ready to be shown.</summary>
    protected virtual void OnInit_Validated() { }
}
