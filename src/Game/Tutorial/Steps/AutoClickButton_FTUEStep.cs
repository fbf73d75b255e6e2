namespace Lumavale.Tutorial;

/// <summary>Does what the target's button does, whether it could be pressed or not.</summary>
[NotPatchable]
public sealed class AutoClickButton_FTUEStep : FTUEStep
{
    /// <summary>Where the button is, if not on the target.</summary>
    public string buttonTarget = "";

    protected override async Task Run(CancellationToken token)
    {
        var owner = GUIDTag.Find(buttonTarget) ?? await GetDarkenatorTarget(darkenatorTarget);
        var button = owner?.Get<UIButton>() ?? throw new InvalidOperationException($"There is no button to press for FTUE section: {CurrentFTUESection}");
        button.OnClick.Invoke();
    }
}
