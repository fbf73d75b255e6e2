namespace Lumavale.Screens.Level;

/// <summary>Gives all labels below its object the text of the label on that object, for example for a shadow or a second outline.</summary>
public sealed class TextCopyGroup : Component
{
    List<TextLabel> labels = [];

    protected override void OnCreate() => labels = Object.GetAllBelow<TextLabel>(includeInactive: true);

    protected override void OnLateUpdate()
    {
        foreach (var label in labels) label.Text = labels[0].Text;
    }
}
