using System.Numerics;

namespace Lumavale.Match3.View;

// Lines from power-ups to what they hit, marks, masks over falling pieces, and the boosters that the player holds.
public sealed partial class Match3EffectsService
{
    /// <summary>Seconds that a line has to fade.</summary>
    const float LineFadeTime = 2;

    /// <summary>Seconds that a mark has to fade.</summary>
    const float MarkerFadeTime = 1;

    readonly Dictionary<string, SceneObjectRecycler> boosterRecyclers = [];
    SceneObjectRecycler? discoBallReplaceRecycler;

    /// <summary>The picture behind the board.</summary>
    public Picture Background => ViewLibrary.Match3Background;

    void InitBoosters(ViewLibrary library)
    {
        boosterRecyclers["Fireworks"] = AddPool(library.FireworksTemplate);
        boosterRecyclers["Arrow"] = AddPool(library.ArrowTemplate);
        boosterRecyclers["Hammer"] = AddPool(library.HammerTemplate);
        boosterRecyclers["Glove"] = AddPool(library.GloveTemplate);
    }

    // ---- Lines ----

    public Task ShowDiscoTargetLine(BoardPosition position, BoardPosition targetPosition, CancellationToken cancellationToken, Color colour) =>
        discoBallTargetLineRecycler == null
            ? Task.CompletedTask
            : ShowTargetLine(position, targetPosition, discoBallTargetLineRecycler, delayBeforeDestroy: 0, cancellationToken, colour);

    /// <summary>Draws a line from cell to cell, with an effect at its end.</summary>
    public async Task ShowTargetLine(
        BoardPosition position, BoardPosition targetPosition, SceneObjectRecycler targetLineRecycler, float delayBeforeDestroy,
        CancellationToken cancellationToken, Color colour)
    {
        if (Board == null) return;
        var line = targetLineRecycler.GetNew();
        line.LocalPosition = BoardUI.BoardToLocalPosition(position);
        var trails = line.Get<TrailRendererTemplateReference>()?.TargetTrailRenderers ?? [line.Get<Trail>()!];
        foreach (var trail in trails)
        {
            trail.Clear();
            trail.Emitting = true;
            trail.Tint = colour;
        }
        await line.MoveTo(BoardUI.BoardToLocalPosition(targetPosition), Settings.DiscoBallComboMissleTime).Wait(cancellationToken);
        if (delayBeforeDestroy > 0) await Wait.Seconds(delayBeforeDestroy, cancellationToken).OrCancelled();
        SpawnPFX(Match3PFXType.DiscoTileDestruction, targetPosition);
        Fade().Forget("A line to a target");

        async Task Fade()
        {
            foreach (var trail in trails) trail.Emitting = false;
            await Wait.Seconds(LineFadeTime, cancellationToken).OrCancelled();
            targetLineRecycler.Release(line);
        }
    }

    /// <summary>Marks a piece that is about to be replaced, with its outline on.</summary>
    public async Task ShowDiscoBallReplaceMarker(BoardPosition position, float time, CancellationToken cancellationToken)
    {
        if (!HasBoard || discoBallReplaceRecycler == null) return;
        var marker = discoBallReplaceRecycler.GetNew();
        try
        {
            marker.LocalPosition = BoardUI.BoardToLocalPosition(position);
            var markedView = Board.GetTileViewData(match3Service.BoardController!.BoardState.Tiles[position]) as StandardColour_TileViewData;
            markedView?.ShadowHighlightDisplay?.SetOutlineActive(true);
            await Wait.Seconds(time, cancellationToken);
            if (!marker.Exists()) return;
            marker.GetBelow<ParticleSystem>()?.Stop();
            await Wait.Seconds(MarkerFadeTime, cancellationToken);
            if (markedView == null) return;
            markedView.Scale = Vector2.One;
            markedView.ShadowHighlightDisplay?.SetOutlineActive(false);
        }
        finally
        {
            discoBallReplaceRecycler.Release(marker);
        }
    }

    // ---- Masks ----

    /// <summary>Makes the masks of the present board. They hide pieces that are still beyond the floor, wherever pieces come in.</summary>
    public void RegenerateSpriteMasks()
    {
        ReleaseAllSpriteMasks(destroyAll: false);
        if (!HasBoard) return;
        var positioning = match3Service.BoardController!.BoardState.Positioning;
        var places = new HashSet<BoardPosition>();
        foreach (var cell in Board.ActiveCells)
        {
            if (cell.Position.Layer != 0) continue;
            var place = positioning.GetNegativeTileFallDownPosition(cell.BoardPosition);
            if (!positioning.CellExistsAtPosition(place)) places.Add(place);
        }
        foreach (var first in places)
        {
            if (places.Contains(first - (1, 0))) continue;
            int width = 1;
            while (places.Contains(first + (width, 0))) width++;
            SpawnFallTileSpriteMask(first.X, first.Y, width);
        }
    }

    /// <summary>Lays a mask over a row of cells, which hides the pieces there.</summary>
    public void SpawnFallTileSpriteMask(int xMin, int yMin, int width)
    {
        if (spriteMaskRecycler == null || Board == null) return;
        var mask = spriteMaskRecycler.GetNew();
        mask.SetParent(Board.BoardContainer, keepWorldPose: false);
        // The place is in the board's own coordinates, because the board may still be sliding in.
        mask.LocalPosition = new Vector2(xMin + (width - 1) / 2f, -yMin);
        mask.LocalScale = new Vector2(width, 1);
    }

    public void ReleaseAllSpriteMasks(bool destroyAll)
    {
        if (destroyAll) spriteMaskRecycler?.DestroyAll();
        else spriteMaskRecycler?.ReleaseAll();
    }

    // ---- Boosters ----

    /// <param name="booster">"Arrow", "Fireworks", "Glove" or "Hammer".</param>
    public SceneObject SpawnBoosterSceneObject(string booster, BoardPosition position) =>
        Board == null
            ? throw new InvalidOperationException("match3 service isn't on")
            : SpawnBoosterSceneObject(booster, BoardUI.BoardToLocalPosition(position));

    /// <inheritdoc cref="SpawnBoosterSceneObject(string, BoardPosition)"/>
    public SceneObject SpawnBoosterSceneObject(string booster, Vector2 position)
    {
        var shown = PoolOfBooster(booster).GetNew();
        shown.Position = position;
        return shown;
    }

    public void ReleaseBoosterSceneObject(string booster, SceneObject shown) => PoolOfBooster(booster).Release(shown);

    SceneObjectRecycler PoolOfBooster(string booster) =>
        boosterRecyclers.GetValueOrDefault(booster) ?? throw new InvalidOperationException(booster + " recycler is null");
}
