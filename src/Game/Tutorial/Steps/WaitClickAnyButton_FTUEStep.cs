namespace Lumavale.Tutorial;

/// <summary>Waits until the player has pressed one of the buttons in the target.</summary>
public sealed class WaitClickAnyButton_FTUEStep : FTUEStep
{
    List<UIButton> targetButtons = [];

    public override void AutoComplete()
    {
        if (targetButtons is [var first, ..]) UIEvents.Submit(first.Object);
    }

    protected override async Task Run(CancellationToken token)
    {
        var buttons = (await GetDarkenatorTarget(darkenatorTarget))?.GetAllBelow<UIButton>() ?? [];
        targetButtons = buttons;
        if (buttons.Count == 0) throw new InvalidOperationException($"There are no buttons in \"{darkenatorTarget}\" for FTUE section: {CurrentFTUESection}");
        bool isClicked = false;
        foreach (var button in buttons) button.OnClick.Add(OnClick);
        try { await Wait.Until(() => isClicked, token); }
        finally
        {
            foreach (var button in buttons) button.OnClick.Remove(OnClick);
        }

        void OnClick() => isClicked = true;
    }
}
