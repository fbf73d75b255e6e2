using Lumavale.Match3.View;

namespace Lumavale.Tutorial;

/// <summary>
/// Waits until the player has pressed the target's button, or the button has gone. If its screen takes no input, as the hub's during popups, a copy
/// of the button or an invisible region lies over the dark and takes the press.
/// </summary>
public sealed class WaitClickButton_FTUEStep : FTUEStep
{
    const int FramesUntilGone = 3;

    UIButton? targetButton;

    /// <summary>True to leave the step out when target or button are missing, instead of failing.</summary>
    public bool allowSkip;
    public bool temporarilyCopyOntoDarkenator, createClickRegion;
    /// <summary>The tag of the object with the button; "" if that is the target.</summary>
    public string buttonTarget = "";

    public override void AutoComplete() => AutoplayExtensions.TryPressButton(targetButton);

    protected override async Task Run(CancellationToken token)
    {
        if (await GetDarkenatorTarget(darkenatorTarget) is not { } target)
        {
            Miss($"Unable to find darkenator target with guid ({darkenatorTarget}) for FTUE step {nameof(WaitClickButton_FTUEStep)}"
                + $" for FTUE section: {CurrentFTUESection}");
            return;
        }
        var owner = temporarilyCopyOntoDarkenator ? target : GUIDTag.Find(buttonTarget) ?? target;
        var button = temporarilyCopyOntoDarkenator || createClickRegion ? owner.GetBelow<UIButton>() : owner.Get<UIButton>();
        if (button == null)
        {
            Miss("WaitClickButton_FTUEStep requires a darkenator target with a Button component"
                + (temporarilyCopyOntoDarkenator ? " in its children if it has got temporarilyMoveOntoDarkenator selected" : ""));
            return;
        }
        var standIn =
            temporarilyCopyOntoDarkenator ? CopyOf(owner)
            : createClickRegion ? Darkenator.NewClickRegion()
            : null;
        var pressed = standIn?.GetBelow<UIButton>() ?? button;
        targetButton = pressed;
        // The copy only passes the press on. With the original's listeners it would do everything twice.
        if (temporarilyCopyOntoDarkenator) pressed.OnClick = new EventList();
        if (standIn != null)
        {
            pressed.OnClick.Add(button.OnClick.Invoke);
            if (button.Get<EnterButton>() is { IsOn: true }) pressed.Object.GetOrAdd<EnterButton>();
        }

        bool isClicked = false;
        pressed.OnClick.Add(OnClick);
        try
        {
            int framesGone = 0;
            while (!isClicked && !token.IsCancellationRequested && framesGone < FramesUntilGone)
            {
                framesGone = button.Object.IsActive ? 0 : framesGone + 1;
                if (standIn != null && framesGone == 0) Cover(owner.Rect!, standIn);
                await Wait.NextFrame();
            }
        }
        finally
        {
            pressed.OnClick.Remove(OnClick);
            standIn?.Destroy();
            targetButton = null;
        }

        void OnClick() => isClicked = true;
    }

    void Miss(string problem)
    {
        if (!allowSkip) throw new InvalidOperationException(problem);
    }

    /// <summary>Copies an object without its tags. If the copy had them, destroying it would make the service forget the original's tags.</summary>
    static SceneObject CopyOf(SceneObject original)
    {
        var copy = original.Instantiate(Darkenator.OnTopOfDarkenatorContainer, active: false);
        foreach (var tag in copy.GetAllBelow<GUIDTag>(includeInactive: true)) tag.guid = "";
        copy.SetActive(true);
        return copy;
    }

    static void Cover(UIRect original, SceneObject standIn)
    {
        standIn.Rect!.Pivot = original.Pivot;
        standIn.Rect.Size = original.Size;
        standIn.Position = original.Object.Position;
        standIn.Scale = original.Object.Scale;
    }
}
