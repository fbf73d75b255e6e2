using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>A bow that loses a loop to each hit, tied to its neighbours. A touch or a hit ripples along the ribbon.</summary>
public class Ribbon_TileViewArchetype : Template_TileViewArchetype<Ribbon_Tile, Component_TileViewData<Ribbon_TemplateReferences>>
{
    /// <summary>Animation of a piece that the rules destroy next, because its neighbour has burst.</summary>
    const string RibbonUndone = "RibbonUndone";

    /// <summary>Number of pieces over which a ripple runs. Each is tugged half as far as the one before.</summary>
    public int GroupJiggleRange { get; set; } = 3;

    public float GroupJiggleDuration { get; set; } = .1f;

    public float GroupJiggleStrength { get; set; } = .1f;

    protected override void OnTileCreated(Ribbon_Tile tile, Component_TileViewData<Ribbon_TemplateReferences> tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        tileView.Component.Init(tile);
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, Ribbon_Tile tile, Component_TileViewData<Ribbon_TemplateReferences> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        if (tileView.Destroyed) return Task.CompletedTask;
        var parts = tileView.Component;
        switch (request.AnimType)
        {
            case BoardAnimations.TileSelected:
                Service.TryGet<HapticService>()?.MediumImpact();
                parts.OnTap();
                ShakeNeighbors(tile);
                return Task.CompletedTask;

            case BoardAnimations.TileCollected:
                ShakeNeighbors(tile);
                parts.SetHealthAnim(tile.Health);
                EventManager.Fire(this, new TileDamagedEvent(tile, tile.Health));
                if (tile.Health > 0) return Task.CompletedTask;
                UndoNeighbours(tile);
                return DestroyTile(tile, tileView, cancellationToken);

            case RibbonUndone:
                parts.HideTileConnection(tile.DestroyedDirection);
                parts.SetHealthAnim(Math.Max(tile.Health - 1, 1)); // the last loop stays until the rules destroy the piece
                return Task.CompletedTask;

            // This happens only to a piece that was destroyed without a hit.
            case BoardAnimations.TileDestroyed: return DestroyTile(tile, tileView, cancellationToken);
            default: return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
        }
    }

    void UndoNeighbours(Ribbon_Tile tile)
    {
        foreach (var (direction, neighbour) in Neighbours(tile))
        {
            if (neighbour.Health < 1) continue;
            neighbour.FlagDestroyConnectingTile(direction); // the rules do the same once this piece has burst
            neighbour.RunAnimation(new(RibbonUndone, neighbour), null, BoardState);
        }
    }

    async Task DestroyTile(Ribbon_Tile tile, Component_TileViewData<Ribbon_TemplateReferences> tileView, CancellationToken cancellationToken)
    {
        tileView.Destroyed = true;
        tileView.ViewState = ViewState.AnimatingPassive;
        try
        {
            Effects?.SpawnPFX(Match3PFXType.RibbonShatter, tile.Position);
            Service.TryGet<HapticService>()?.MediumImpact();
            EventManager.Fire(this, new TileCollectedEvent());
            tileView.Component.HideTileConnection(tile.DestroyedDirection);
            await tileView.Component.OnDestroyed(cancellationToken);
        }
        finally
        {
            tileView.ViewState = ViewState.AtRest;
        }
    }

    /// <summary>Sends a ripple from the piece to each of its sides. Pieces that branch off the ripple's way are tugged half as far.</summary>
    void ShakeNeighbors(Ribbon_Tile centre)
    {
        var offsets = new Dictionary<Ribbon_Tile, Vector2> { [centre] = default };
        for (int walk = 0; walk < 4; walk++)
        {
            var current = centre;
            float strength = GroupJiggleStrength;
            for (int step = 0; step < GroupJiggleRange; step++)
            {
                strength /= 2;
                var (direction, next) = Neighbours(current).FirstOrDefault(found => !offsets.ContainsKey(found.Tile));
                if (next == null) break;
                offsets[next] = GetBounceDirection(direction) * strength;
                foreach (var (side, branch) in Neighbours(next))
                    if (side != direction) offsets.TryAdd(branch, GetBounceDirection(side) * strength / 2);
                current = next;
            }
        }
        foreach (var (tile, offset) in offsets)
            EventManager.Fire(this, new RibbonGroupJiggleEvent(GroupJiggleDuration, GroupJiggleStrength, tile.Position, offset));
    }

    static Vector2 GetBounceDirection(ConnectedDirection direction) => BoardUI.BoardToLocalPosition(direction.Step());

    IEnumerable<(ConnectedDirection Direction, Ribbon_Tile Tile)> Neighbours(Ribbon_Tile tile)
    {
        foreach (var (direction, position) in tile.DirectNeighbourTilePositions)
            if (BoardState.Tiles[position] is Ribbon_Tile neighbour) yield return (direction, neighbour);
    }
}
