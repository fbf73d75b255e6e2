using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// A thing that lies hidden under petals. When it is uncovered, it shrinks to one cell, peels off the ground and flies to its goal. A copy of <see
/// cref="TransitionEffectTemplate"/> shows the peeling, with the kind's icon in its object "Item".
/// </summary>
public class HiddenCollectable_CellViewArchetype : SizeSprite_CellViewArchetype
{
    static readonly int peelState = Animator.Hash("Peel");

    public required SceneObject TransitionEffectTemplate { get; set; }

    protected override void OnCellViewInit(Cell cell, CellViewData cellView, BoardController boardController)
    {
        base.OnCellViewInit(cell, cellView, boardController);
        if (TransitionEffectTemplate == null) throw new InvalidCastException("transitionEffectTemplate not set on " + Name);
    }

    protected override ValueTask<FlyoutParams?> SpawnGoalIconFlyout(Cell cell, SpriteRenderer_CellViewData cellView, CancellationToken cancellationToken) =>
        new(Uncover(cell, cellView, cancellationToken));

    protected override void OnCellDestroyed(Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController) =>
        Uncover(cell, cellView, boardController.BoardCancelTokenSource.Token).Forget($"The end of {cell}");

    /// <summary>Uncovers the thing, and returns its icon from where it then lies. Only the first call does so; any other returns null.</summary>
    async Task<FlyoutParams?> Uncover(Cell cell, SpriteRenderer_CellViewData cellView, CancellationToken token)
    {
        if (cellView.SceneObject is not { } item || !item.Exists()) return null;
        cellView.SceneObject = null;
        if (cell.Size != BoardSize.One)
            await item.ScaleTo(Vector2.One / new Vector2(cell.Size.Width, cell.Size.Height), .25f).Eased(Ease.InOutQuad).Wait(token);
        if (token.IsCancellationRequested || !item.Exists()) return null;

        // The icons of these sizes turn upright while they peel off.
        bool isTurned = cell.Size == new BoardSize(1, 2) || cell.Size == new BoardSize(2, 3);
        var transition = TransitionEffectTemplate.Instantiate(BoardContainer);
        var icon = BoardUI.ViewLibrary.GetArchetypeIcon(cell.CellArchetype);
        try
        {
            transition.Position = item.Position;
            transition.LocalRotation = isTurned ? 90 : 0;
            var liftedItem = transition.FindDeep("Item") ?? throw new InvalidOperationException($"The transition of {Name} has no object \"Item\"");
            liftedItem.Get<Sprite>()!.Picture = icon;
            item.SetActive(false);
            if (isTurned) _ = transition.RotateTo(0, .5f).Eased(Ease.InOutQuad);
            if (await Wait.NextFrame(token).OrCancelled()) return null;
            await transition.GetBelow<Animator>().WaitAnimationCompleteAsync(peelState, token);
            return new FlyoutParams { Icon = icon, StartPosition = liftedItem.Position, StartScale = liftedItem.Scale, StartRotation = liftedItem.Rotation };
        }
        finally
        {
            transition.Destroy();
            item.Destroy();
        }
    }
}
