using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// Tells the rest of the game what happens on the board while a level is played, by passing the board's notifications on as messages. It also lets pieces
/// break into crumbs of what they are made of.
/// </summary>
[DependsOn(typeof(IMatch3Service))]
public sealed class BoardFeedback : Component, IServiceStandard
{
    /// <summary>Largest number of crumbs in the air. More of them, beside the sparks of a power-up, would hide the board.</summary>
    const float MostCrumbs = 80;

    IMatch3Service? match3Service = null;

    // ---- Crumbs ----

    /// <summary>The crumbs of coloured pieces, in the order of <see cref="TileColour"/>.</summary>
    public required List<ReusedBurstParticle> GemShatterParticles { get; set; }

    /// <summary>The crumbs of boxes, by the number of hits that a box has left.</summary>
    public required List<ReusedBurstParticle> BlockerShatterParticles { get; set; }

    /// <summary>The crumbs of petals, by the number of hits that they have left.</summary>
    public required List<ReusedBurstParticle> PetalShatterParticles { get; set; }

    public required ReusedBurstParticle PlateShatterParticles { get; set; }

    public required ReusedBurstParticle LanternShatter { get; set; }

    public required ReusedBurstParticle BrownShatterParticles { get; set; }

    public required ReusedBurstParticle GreyShatterParticles { get; set; }

    public required ReusedBurstParticle PinkShatterParticles { get; set; }

    public required ReusedBurstParticle HandbagShatterParticles { get; set; }

    public void InitEssentials()
    {
        EventManager.Listen<Match3BoardCreated>((_, _) => Follow());
        EventManager.Listen<LevelBoardDestroyedEvent>(() =>
        {
            foreach (var crumbs in Object.GetAllBelow<ParticleSystem>()) crumbs.Clear();
        });
        EventManager.Listen<TileMatchEvent>(OnTileMatch);
        EventManager.Listen<TileDestroyedEvent>(OnTileDestroyed);
        EventManager.Listen<CellDestroyedEvent>(OnCellDestroyed);
    }

    public void InitFinal() { }

    void Follow()
    {
        if (match3Service?.BoardController is not { } controller) return;
        var board = controller.BoardState;
        board.MatchPowerupCreated += (factory, tile) => { if (IsPlayed()) OnPowerupCreated(factory, tile); };
        board.TileDamaged += (tile, _) => { if (IsPlayed()) OnTileDamaged(tile); };
        board.CellDamaged += cell => { if (IsPlayed()) OnCellDamaged(cell); };

        // The board's rules may run on for a moment after the level.
        bool IsPlayed() => match3Service.BoardController == controller;
    }

    // ---- Messages ----

    void OnPowerupCreated(string factory, Tile tile)
    {
        var type = (tile as Bomb_Tile)?.BombType;
        switch (type)
        {
            case BombType.DiscoBall: EventManager.Fire(this, new DiscoBallCreatedEvent()); break;
            case BombType.HorizontalRow or BombType.VerticalRow: EventManager.Fire(this, new RocketCreatedEvent()); break;
            case BombType.Large: EventManager.Fire(this, new LargeBombCreatedEvent()); break;
            case BombType.Homing: EventManager.Fire(this, new HomingCreatedEvent(tile)); break;
        }
        EventManager.Fire(this, new PowerupCreatedEvent(factory, type is { } made ? Match3BoosterService.BombTypeToBoosterID(made) : ""));
    }

    void OnTileDamaged(Tile tile)
    {
        if (tile.TileArchetype is Box_TileArchetype box && PlaceOf(tile) is { } place) ShatterBox(tile, box.GetItemCode(tile), place);
        if (!tile.TileArchetype.AutoFireDamagedEvent) return;
        var colour = (tile as StandardColour_Tile)?.Colour;
        string name = colour is null or TileColour.Wildcard ? tile.TileArchetype.Name : $"TileArchetype_StandardColour_{colour}";
        // Only pink pieces tell whether a goal wants them, and nobody reads it.
        EventManager.Fire(this, new TileDamagedEvent(tile, tile.Health, name, IsInGoal: colour == TileColour.Pink && IsPinkWanted()));
    }

    void OnCellDamaged(Cell cell)
    {
        if (cell.CellArchetype is Petal_CellArchetype && cell.Health is 0 or 1)
            Burst(PetalShatterParticles[cell.Health], BoardUI.BoardToLocalPosition(cell.BoardPosition));
        EventManager.Fire(this, new CellDamagedEvent(cell, cell.Health, cell.CellArchetype.Name));
    }

    bool IsPinkWanted()
    {
        foreach (var goal in match3Service!.BoardController!.Goals)
            foreach (var wanted in goal.GetTargets())
                if (wanted.TargetObject.TargetName == nameof(TileColour.Pink)) return !wanted.TargetAccomplished;
        return false;
    }

    // ---- Breaking ----

    void ShatterBox(Tile tile, string code, Vector2 place)
    {
        // Of these codes, content has "pc" (a cake) and "la" (a lantern). Its wooden box is "B", and throws splinters of its own.
        if (code.StartsWith("pc") && tile.Health is 0 or 1)
        {
            // The effects are numbered by the hits that the cake had left before this one.
            var effect = tile.Health == 1 ? Match3PFXType.PicnicBasketCakeHit2 : Match3PFXType.PicnicBasketCakeHit1;
            Service.TryGet<Match3EffectsService>()?.SpawnPFX(effect, tile.Position);
        }
        if (code == "d") Burst(BrownShatterParticles, place);
        else if (code.StartsWith('b') && tile.Health >= 0 && tile.Health < BlockerShatterParticles.Count) Burst(BlockerShatterParticles[tile.Health], place);
        else if (code.StartsWith("la") && tile.Health == 0) Burst(LanternShatter, place);
    }

    /// <summary>Lets the pieces of a match of three burst. The pieces of larger matches fly together and make a power-up.</summary>
    void OnTileMatch(object sender, TileMatchEvent match)
    {
        if (match.TileCount > 3 || match3Service?.BoardUI is not { } board) return;
        foreach (var tile in match.Tiles)
        {
            if (tile.CoreAnimationType != BoardAnimations.TileMatched) continue;
            if (board.GetTileViewData(tile) is StandardColour_TileViewData { DestructionVisualHandled: true }) continue;
            if (PlaceOf(tile) is { } place) Burst(CrumbsOf(match.TileColour), place, board.ViewLibrary.AnimationSettings.MatchedGemShatterPFXDelay);
        }
    }

    void OnTileDestroyed(object sender, TileDestroyedEvent destroyed)
    {
        if (match3Service?.BoardUI is not { } board) return;
        var tile = destroyed.Tile;
        var source = destroyed.DestroySource;
        var place = new Vector2(destroyed.TilePosition.X, destroyed.TilePosition.Y);
        switch (tile.TileArchetype)
        {
            case StandardColour_TileArchetype when tile is StandardColour_Tile piece:
                if (board.GetTileViewData(tile) is StandardColour_TileViewData { DestructionVisualHandled: true }) break;
                Burst(CrumbsOf(piece.Colour), place, source is Bomb_Tile { IsBlast: true } ? 0 : board.ViewLibrary.AnimationSettings.DestroyGemShatterPFXDelay);
                break;

            case TurnCase_TileArchetype or Assist_TileArchetype or MixingPot_TileArchetype or TurnBomb_TileArchetype: Burst(GreyShatterParticles, place); break;
            case ElectricWall_TileArchetype: Burst(BrownShatterParticles, place); break;
            case Box_TileArchetype box when box.GetItemCode(tile) == "d1*": Burst(PlateShatterParticles, place); break; // a pile of plates
        }
    }

    void OnCellDestroyed(object sender, CellDestroyedEvent destroyed)
    {
        var crumbs = destroyed.Cell.CellArchetype switch
        {
            HiddenCollectable_CellArchetype => HandbagShatterParticles,
            Petal_CellArchetype => PinkShatterParticles,
            Lock_CellArchetype => BrownShatterParticles,
            _ => null,
        };
        Burst(crumbs, new(destroyed.Position.X, destroyed.Position.Y));
    }

    /// <summary>Null for a wildcard, which has no colour yet and leaves no crumbs.</summary>
    ReusedBurstParticle? CrumbsOf(TileColour colour) => GemShatterParticles.ElementAtOrDefault((int)colour);

    /// <summary>The more crumbs are in the air, the fewer a piece leaves.</summary>
    void Burst(ReusedBurstParticle? crumbs, Vector2 place, float delay = 0)
    {
        if (crumbs != null) Run().Forget(crumbs.Name);

        async ValueTask Run()
        {
            if (delay > 0) await Wait.RealSeconds(delay);
            if (!crumbs.Exists()) return;
            int inAir = Object.GetAllBelow<ParticleSystem>().Sum(system => system.Count);
            crumbs.BurstParticlesAtPosition(place, multiplier: Math.Max(0, 1 - inAir / MostCrumbs));
        }
    }

    Vector2? PlaceOf(Tile tile) => (match3Service?.BoardUI?.GetTileViewData(tile) as TweenTransform_TileViewData)?.Position;
}
