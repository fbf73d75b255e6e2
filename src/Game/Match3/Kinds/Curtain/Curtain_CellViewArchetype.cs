namespace Lumavale.Match3.View;

/// <summary>A curtain of any size and colour. It opens when the last piece that it asked for has flown to its pendant, and the rules wait for that.</summary>
public class Curtain_CellViewArchetype : Template_CellViewArchetype<Curtain_Cell, SceneObject_CellViewData>
{
    /// <summary>Seconds after which the curtain counts as open, even if a piece never arrives.</summary>
    const float LongestOpening = 7;

    protected override void OnCellCreated(Curtain_Cell cell, SceneObject_CellViewData cellView, BoardController boardController)
    {
        base.OnCellCreated(cell, cellView, boardController);
        cellView.SceneObject?.Get<Curtain_TemplateReferences>()!.Hang(cell, BoardUI, boardController.BoardCancelTokenSource.Token);
    }

    // The chain and the flowers were made for this one curtain, so the object is of no use to another.
    protected override void DestroySceneObject(Curtain_Cell cell, SceneObject_CellViewData cellView, BoardController boardController)
    {
        cellView.SceneObject?.Destroy();
        cellView.SceneObject = null;
    }

    /// <summary>Jiggles the pendant when the player lets go of the curtain.</summary>
    protected override void OnCellSelected(
        Curtain_Cell cell, SceneObject_CellViewData cellView, IAnimationSettings animationSettings, bool selected, bool wasSwap)
    {
        if (selected || cellView.SceneObject?.Get<Curtain_TemplateReferences>() is not { } curtain) return;
        Service.TryGet<HapticService>()?.LightImpact();
        curtain.DoPendantJiggle().Forget($"The pendant of {cell}");
    }

    protected override async Task RunCellAnimation(
        CellAnimationEvent request, Curtain_Cell cell, SceneObject_CellViewData cellView, BoardController boardController, CancellationToken cancellationToken)
    {
        if (request.AnimType != Curtain_CellArchetype.CurtainDestroyAnimEvent) return;
        cellView.ViewState = ViewState.AnimatingPassive;
        try
        {
            await WaitUntilOpen(cellView, cancellationToken).OrCancelled();
        }
        finally
        {
            cellView.ViewState = ViewState.AtRest;
        }
    }

    protected override async ValueTask<FlyoutParams?> SpawnGoalIconFlyout(
        Curtain_Cell cell, SceneObject_CellViewData cellView, CancellationToken cancellationToken)
    {
        await WaitUntilOpen(cellView, cancellationToken);
        return null;
    }

    /// <summary>An open curtain has switched its object off.</summary>
    static ValueTask WaitUntilOpen(SceneObject_CellViewData cellView, CancellationToken cancellationToken)
    {
        double latestEnd = Time.Now + LongestOpening;
        return Wait.Until(() => cellView.SceneObject is not { IsActive: true } || Time.Now > latestEnd, cancellationToken);
    }
}
