using Lumavale.LevelFlow;
using Lumavale.Outside.Embedded;

namespace Lumavale.Debugging;

/// <summary>A developer at the console, with keys and pointer alone.</summary>
public abstract class DebugConsoleTest : LevelFlowTest
{
    protected static PNL_DebugConsole Console => Panels.GetPanel<PNL_DebugConsole>(PNL_DebugConsole.Id);

    protected static void StartAsDeveloper(int level = 40, Action<PlayerState>? prepare = null)
    {
        Start(level, coins: 1000, player =>
        {
            player.SetStatistic(PlayerState.DeveloperStatistic, 1);
            prepare?.Invoke(player);
        });
        Step(120);
    }

    protected static void Hit(Key key)
    {
        Perform(Gestures.Hit(key));
        Step();
    }

    /// <summary>Opens the console if need be, searches for the option and scrolls to it.</summary>
    protected static OptionRow Find(string name)
    {
        if (!DebugConsole.IsVisible) Hit(Key.F1);
        StepUntil(() => Console.CurrentState == UIPanel.PanelOnState, 60);
        Step(5);
        Write(Console.Search, name);
        var row = Console.ShownRows.Single(each => each.Option.Name == name);
        for (int turns = 0; turns < 100 && row.Object.Rect!.WorldBounds.Bottom < Console.List.View.WorldBounds.Bottom; turns++)
        {
            Input.Move(Camera.Main!.ToScreen(Console.List.View.WorldBounds.Center));
            Input.TurnWheel(new(0, -1));
            Step();
        }
        return row;
    }

    /// <summary>Writes the number, flips the switch or presses the button.</summary>
    protected static OptionRow Use(string name, string number = "")
    {
        var row = Find(name);
        if (row.Option.Kind == DebugOption.Kinds.Switch) Touch(row.Switch.Object);
        else if (row.Option.Kind == DebugOption.Kinds.Button) Touch(row.Run.Object);
        else if (row.Option.Kind == DebugOption.Kinds.Number)
        {
            Write(row.Field, number);
            Hit(Key.Enter);
        }
        return row;
    }

    protected static void Close()
    {
        if (DebugConsole.IsVisible) Hit(Key.F1);
        Step(30);
    }

    protected static void Write(UIInput field, string text)
    {
        Touch(field.Object);
        Input.PressKey(Key.Control);
        Hit(Key.A);
        Input.ReleaseKey(Key.Control);
        Hit(Key.Backspace);
        Input.Type(text);
        Step(2);
    }
}
