namespace Lumavale.Tutorial;

/// <summary>Does what the target's button does, even if the player could not press it now.</summary>
[NotPatchable]
public sealed class AutoClickButton_FTUEStep : FTUEStep
{
    /// <summary>The tag of the object with the button; "" if that is the target.</summary>
    public string buttonTarget = "";

    protected override async Task Run(CancellationToken token)
    {
        var owner = GUIDTag.Find(buttonTarget) ?? await GetDarkenatorTarget(darkenatorTarget);
        var button = owner?.Get<UIButton>() ?? throw new InvalidOperationException($"There is no button to press for FTUE section: {CurrentFTUESection}");
        button.OnClick.Invoke();
    }
}
