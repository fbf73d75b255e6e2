namespace Lumavale.Framework;

/// <summary>Writes the path of the current state into the lower right corner of the screen.</summary>
public sealed class GameFrameworkDebugGUI : Component
{
    TextLabel label = null!;

    protected override void OnCreate()
    {
        Scenes.Keep(Object);
        Object.Add<UICanvas>().Order = int.MaxValue;
        var line = new SceneObject("State", Object);
        var rect = line.Add<UIRect>();
        rect.Anchors = Anchors.Stretch;
        rect.Margins = new Margins(10, 10, 10, 10);
        label = line.Add<TextLabel>();
        label.Size = 30;
        label.Color = Color.White;
        label.Align = TextAlign.Right;
        label.VerticalAlign = TextVerticalAlign.Bottom;
        label.IsRich = false;
    }

    protected override void OnUpdate()
    {
        if (GameFSM.FSMReady) label.Text = $"Current State: {GameFSM.FSM.CurrentStatePath}";
    }
}
