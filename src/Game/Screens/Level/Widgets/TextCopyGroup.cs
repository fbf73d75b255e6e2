namespace Lumavale.Screens.Level;

/// <summary>All labels below it show the text of the label at its object: a shadow, a second outline.</summary>
public sealed class TextCopyGroup : Component
{
    List<TextLabel> labels = [];

    protected override void OnCreate() => labels = Object.GetAllBelow<TextLabel>(includeInactive: true);

    protected override void OnLateUpdate()
    {
        foreach (var label in labels) label.Text = labels[0].Text;
    }
}
