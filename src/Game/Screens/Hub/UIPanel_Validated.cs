namespace Lumavale.Screens.Hub;

/// <summary>A <see cref="UIPanel"/> that is set up in <see cref="OnInit_Validated"/>. A new panel can use <see cref="UIPanel"/> itself.</summary>
public class UIPanel_Validated : UIPanel
{
    protected override void OnInit() => OnInit_Validated();

    /// <summary>Runs once, when the panel is ready to be shown.</summary>
    protected virtual void OnInit_Validated() { }
}
