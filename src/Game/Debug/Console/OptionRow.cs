using System.Globalization;
using static Lumavale.Debugging.DebugOption;

namespace Lumavale.Debugging;

/// <summary>One line of the console: the option's name and help, and the one control that its kind needs.</summary>
public sealed class OptionRow : Component
{
    PNL_DebugConsole console = null!;
    bool isEdited;

    public required TextLabel Label, Help, Value, RunLabel;

    public required UIToggle Switch { get; set; }

    /// <summary>The field with its two buttons.</summary>
    public required SceneObject Stepper { get; set; }

    public required UIInput Field { get; set; }

    public required UIButton Run { get; set; }

    /// <summary>Shown on the button after the first press, when it must be pressed twice.</summary>
    public required SceneObject Question { get; set; }

    public DebugOption Option { get; private set; } = null!;

    /// <summary>The value as a text; the error's message when it can't be read, so that the other options stay usable.</summary>
    public static string TextOf(DebugOption option)
    {
        try { return Convert.ToString(option.Value, CultureInfo.InvariantCulture) ?? ""; }
        catch (Exception error) { return error.Message; }
    }

    public void Bind(DebugOption option, PNL_DebugConsole owner)
    {
        Option = option;
        console = owner;
        Label.Text = option.Label;
        Help.Text = option.Listing.Help;
        Help.Object.SetActive(Help.Text != "");
        Value.Object.SetActive(option.Kind == Kinds.ReadOnly);
        Switch.Object.SetActive(option.Kind == Kinds.Switch);
        Stepper.SetActive(option.Kind == Kinds.Number);
        Run.Object.SetActive(option.Kind == Kinds.Button);
        Read();
    }

    public void Read()
    {
        if (Option.Kind == Kinds.ReadOnly) Value.Text = TextOf(Option) is { Length: > 0 } text ? text : "–";
        else if (Option.Kind == Kinds.Switch) Switch.Show(TextOf(Option) == bool.TrueString);
        else if (Option.Kind == Kinds.Number && !Field.HasFocus) Field.Text = TextOf(Option);
    }

    public Task UI_Switch() => Change(() => Option.Value = Switch.Value);

    public Task UI_Step(int steps) => Change(() => Option.Number += steps * Option.Listing.Step);

    /// <summary>Called for each change of the field's text. Without focus it is the console's own refresh.</summary>
    public void UI_Edited() => isEdited = Field.HasFocus;

    /// <summary>Called when the field is left. The number is set only if one was typed, even if it is the old one, and not after the back key.</summary>
    public Task UI_Enter()
    {
        bool isMeant = isEdited && !Input.WentDown(Key.Escape);
        isEdited = false;
        console.QueueRefresh();
        bool isNumber = double.TryParse(Field.Text.Replace(',', '.'), NumberStyles.Float, CultureInfo.InvariantCulture, out double number)
            && double.IsFinite(number);
        return isMeant && isNumber ? Change(() => Option.Number = number) : Task.CompletedTask;
    }

    public Task UI_Run()
    {
        bool mustAsk = Option.Listing.AsksFirst && !Question.ActiveSelf;
        Ask(mustAsk);
        return mustAsk ? Task.CompletedTask : console.Do(Option, Option.Run);
    }

    protected override void OnEnable() => Ask(false);

    void Ask(bool asks)
    {
        Question.SetActive(asks);
        RunLabel.Object.SetActive(!asks);
    }

    Task Change(Action change) => console.Do(Option, () =>
    {
        change();
        return Task.CompletedTask;
    });
}
