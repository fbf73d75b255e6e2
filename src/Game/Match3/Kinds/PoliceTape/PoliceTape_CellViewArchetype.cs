namespace Lumavale.Match3.View;

/// <summary>A strip of tape for each hit that it takes; they tear one after the other.</summary>
[NeedsAnimator(States = ["Health_1", "Health_0"], Parameters = ["ObstacleState", "Tapped"])]
public class PoliceTape_CellViewArchetype : Staged_CellViewArchetype<Lock_Cell>
{
    /// <summary>Shakes the tape when the player has touched its tile and let go.</summary>
    protected override void OnCellSelected(Lock_Cell cell, SceneObject_CellViewData cellView, IAnimationSettings animationSettings, bool selected, bool wasSwap)
    {
        if (!selected) cellView.SceneObject?.Get<Animator>()?.SetTrigger("Tapped");
    }
}
