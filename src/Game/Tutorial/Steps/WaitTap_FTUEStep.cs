using Lumavale.Backend;

namespace Lumavale.Tutorial;

/// <summary>Waits for a press anywhere. In the very first level, a hand shows this to a player who hesitates.</summary>
public sealed class WaitTap_FTUEStep : FTUEStep
{
    bool continueStep;

    /// <summary>True to darken everything behind the latest dialogue box when there is no target.</summary>
    public bool showDarkenatorIfNoTarget = true;
    /// <summary>Seconds before the hand appears.</summary>
    public float timeToShowTapTarget = 3;

    public void Continue() => continueStep = true;

    public override void AutoComplete() => Continue();

    protected override async Task<SceneObject?> GetDarkenatorTarget(string guid)
    {
        var target = await base.GetDarkenatorTarget(guid);
        if (target != null || !showDarkenatorIfNoTarget || PNL_FTUE_Dialogue.ActiveDialogueBox is not { } box) return target;
        darkenatorType = PNL_FTUEDarkenator.DarkenatorType.FullCover;
        return box.Container;
    }

    protected override async Task Run(CancellationToken token)
    {
        continueStep = false;
        double helpTime = Time.Now + timeToShowTapTarget;
        await Wait.Until(() => IsTapped() || (Time.Now > helpTime && ServerService.User.CurrentMatch3Level <= 1), token);
        if (IsTapped()) return;
        Darkenator.SetPressToSkipUIActive(true);
        Darkenator.HandFTUE.ShowOnTarget(Camera.Main!.View, FTUEHand.Gesture.Tap).Forget(nameof(FTUEHand));
        try { await Wait.Until(IsTapped, token); }
        finally { Darkenator.SetPressToSkipUIActive(false); }
        Darkenator.HandFTUE.Hide();
    }

    bool IsTapped() => continueStep || Input.Pressed != null || KeyPress.IsEnter;
}
