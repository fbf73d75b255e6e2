using Lumavale.LevelFlow;
using Lumavale.Match3.View;
using Lumavale.Screens.Level;

namespace Lumavale.Match3;

/// <summary>A hammer that flies from its button to one position and comes down on it.</summary>
public sealed class Hammer_BoosterArchetype : TapBoosterArchetype
{
    /// <summary>Seconds from the blow until the board shakes.</summary>
    const float ShakeDelay = .05f;

    /// <summary>Number of cells that the hammer needs to the right of the position. Without that room it comes from the left.</summary>
    const float Reach = 1.7f;

    static readonly int HammerHitParam = Animator.Hash("HammerSlam");
    static readonly int HammerHitState = Animator.Hash("ANM_Booster_Hammer_Slam");

    public override string BoosterType => "Hammer";

    protected override bool IsTarget(BoardPosition position, BoardController boardController) => boardController.CanDamagePosition(position);

    protected override async Task Run(BoosterUse use)
    {
        use.Show(((PNL_Match3)Service.Get<UIPanelService>().GetPanel(Match3PanelIDs.MainPanel)).HammerBtn.Object.Position);
        var place = BoardUI.BoardToLocalPosition(use.Position);
        use.SceneObject.LocalScale = new(place.X + Reach < Camera.Main!.View.Max.X ? 1 : -1, 1);
        await use.Move(place, use.Settings.HammerAnimationSpeed);
        // The animation calls back at the moment of the blow.
        var callback = use.SceneObject.GetBelow<AnimatorCallback>()!;
        callback.ClearCallback(); // the object comes from a pool
        callback.Callback += () => Strike(use).Forget("The blow of a hammer");
        use.Animator.SetTrigger(HammerHitParam);
        await use.Play(HammerHitState);
        if (use.Board.Positioning.TryGetTileAtPosition(use.Position, out var tile)) use.Board.InvokeOnGroupTileDamaged([tile]);
    }

    static async Task Strike(BoosterUse use)
    {
        Service.Get<Match3EffectsService>().SpawnPFX(Match3PFXType.HammerImpactPFX, use.Position);
        use.HitPosition();
        Service.TryGet<HapticService>()?.MediumImpact();
        await use.WaitSeconds(ShakeDelay);
        Service.TryGet<Match3CameraService>()?.ShakeCamera(use.Settings.HammerCameraShake);
    }
}
