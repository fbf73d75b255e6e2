using System.Numerics;

namespace Lumavale.Match3.View;

// Particles: at a place, for a swap, a burst piece, a new power-up; and the mark of the selected piece.
public sealed partial class Match3EffectsService
{
    /// <summary>Seconds after which the sign of a shuffle has left the screen.</summary>
    const float ShuffleSignTime = 1.2f;

    readonly Dictionary<BombType, SceneObjectRecycler> tileMatchBoosterPfxRecyclers = [];
    ReusedBurstParticle? tileMatchPfxInstance;
    SceneObject? tileSelectionIndicator, discoDiscoDarkenator;

    /// <summary>Marks a cell of a possible move.</summary>
    public required ReusedBurstParticle HintPfx { get; set; }

    public required SceneObject ShuffleSign { get; set; }

    /// <summary>Raised when an effect of the catalogue plays, with the object that shows it.</summary>
    public event Action<Match3PFXType, SceneObject>? PFXSpawned;

    void InitParticles(ViewLibrary library)
    {
        tileMatchPfxInstance = library.TileMatchPfx.Instantiate(Object).Get<ReusedBurstParticle>();
        tileMatchBoosterPfxRecyclers[BombType.Large] = AddPool(library.TileMatchBombBoosterPfx);
        tileMatchBoosterPfxRecyclers[BombType.HorizontalRow] = AddPool(library.TileMatchRocketHorBoosterPfx);
        tileMatchBoosterPfxRecyclers[BombType.VerticalRow] = AddPool(library.TileMatchRocketVertBoosterPfx);
        tileMatchBoosterPfxRecyclers[BombType.Homing] = AddPool(library.TileMatchHomingBoosterPfx);
        tileMatchBoosterPfxRecyclers[BombType.DiscoBall] = AddPool(library.TileMatchDiscoBoosterPfx);
        tileSelectionIndicator = library.TileSelectionIndicator.Instantiate(Object, active: false);
        discoDiscoDarkenator = library.DiscoDiscoDarkenator.Instantiate(Object); // it switches itself off

        EventManager.Listen<TileSelectionChangedEvent>(OnTileSelected);
        EventManager.Listen<TileSwapAttemptedEVent>((_, attempt) => SpawnSwipePFX(attempt.Swap));
        EventManager.Listen<TileDestroyedEvent>(OnTileDestroyed);
        EventManager.Listen<Match3BoardCreated>((_, _) =>
        {
            if (match3Service?.BoardController is not { } controller) return;
            controller.BoardState.Matches.TileMatched += (tile, match) =>
            {
                if (match3Service.BoardController == controller) SpawnTileMatchOrDestroyedPFX(tile, match);
            };
        });
    }

    // ---- Effects of the catalogue ----

    /// <inheritdoc cref="SpawnPFX(Match3PFXType, Vector2, float, bool)"/>
    public void SpawnPFX(Match3PFXType type, BoardPosition position, float rotation = 0, bool overTimeReused = false)
    {
        if (Board != null) SpawnPFX(type, BoardUI.BoardToLocalPosition(position), rotation, overTimeReused);
    }

    /// <summary>Plays an effect. Throws when the effect is not in the catalogue.</summary>
    /// <param name="rotation">Degrees. A shared emitter ignores it.</param>
    /// <param name="overTimeReused">True to emit for as long as the effect lasts, instead of in one burst. Only for effects that share an emitter.</param>
    public void SpawnPFX(Match3PFXType type, Vector2 localPosition, float rotation = 0, bool overTimeReused = false)
    {
        if (FindEmitter(type) is not { } emitter)
        {
            SpawnPooled(type, localPosition, rotation);
            return;
        }
        if (overTimeReused) emitter.EmitUpdate(null, localPosition).Forget($"{type}");
        else emitter.BurstParticlesAtPosition(localPosition);
        PFXSpawned?.Invoke(type, emitter.Object);
    }

    /// <summary>Plays an effect and returns its object, so that the caller can move it; null for effects that share an emitter.</summary>
    public SceneObject? SpawnPFXGO(Match3PFXType type, Vector2 localPosition, float rotation = 0)
    {
        if (FindEmitter(type) == null) return SpawnPooled(type, localPosition, rotation);
        EngineLog.Error("Cannot spawn PFX GO this way");
        return null;
    }

    public SceneObject GetPFXTemplate(Match3PFXType type) =>
        catalogue.GetValueOrDefault(type)?.Template ?? throw new InvalidOperationException($"No PFX set on View library for match3 pfx type: {type}");

    /// <summary>The emitter that all effects of the type share. Throws when the type has none.</summary>
    public ReusedBurstParticle GetReusedBurstParticle(Match3PFXType type) =>
        FindEmitter(type) ?? throw new InvalidOperationException($"{type} not set up as a reused burst particle system!");

    /// <summary>Makes the shared emitter of a kind's own effect, unless it was made before.</summary>
    public void RegisterReusedEffect(SceneObject template, string effectId)
    {
        if (!registeredReusedPfx.ContainsKey(effectId) && template.Instantiate(effectsContainer).Get<ReusedBurstParticle>() is { } emitter)
            registeredReusedPfx.Add(effectId, emitter);
    }

    public ReusedBurstParticle? GetRegisteredReusedEffect(string effectId) => registeredReusedPfx.GetValueOrDefault(effectId);

    /// <summary>Returns the emitter that all places share; null when the effect has none. If it was not made before the level, it is made now.</summary>
    ReusedBurstParticle? FindEmitter(Match3PFXType type)
    {
        if (reusedPfx.TryGetValue(type, out var emitter) && emitter.Exists()) return emitter;
        if (catalogue.GetValueOrDefault(type) is not { IsReused: true } entry) return null;
        emitter = entry.Template.Instantiate(effectsContainer).Get<ReusedBurstParticle>()!;
        reusedPfx[type] = emitter;
        return emitter;
    }

    SceneObjectRecycler PoolOf(Match3PFXType type) =>
        pfxRecyclers.GetValueOrDefault(type) ?? throw new InvalidOperationException($"No PFX recycler created for match3 pfx type: {type}");

    /// <summary>Plays an effect with an object from its pool, which goes back by itself when its particles are gone.</summary>
    SceneObject SpawnPooled(Match3PFXType type, Vector2 localPosition, float rotation)
    {
        var pool = PoolOf(type);
        var effect = pool.GetNew();
        effect.GetOrAdd<ParticleEffectRecycler>().SetRecycler(pool);
        effect.LocalPosition = localPosition;
        effect.Rotation = rotation;
        PFXSpawned?.Invoke(type, effect);
        return effect;
    }

    // ---- Pieces ----

    public void SpawnSwipePFX(TileSwap swap)
    {
        var middle = (BoardUI.BoardToLocalPosition(swap.TileAStartPosition) + BoardUI.BoardToLocalPosition(swap.TileBStartPosition)) / 2;
        // Into an empty cell the swipe always stands upright.
        SpawnPFX(Match3PFXType.Swipe, middle, swap.TileB != null && swap.TileA.Position.Y == swap.TileB.Position.Y ? 0 : 90);
    }

    /// <summary>Shows how a coloured piece bursts, unless its match makes a power-up.</summary>
    public void SpawnTileMatchOrDestroyedPFX(Tile tile, TileMatch? tileMatch = null)
    {
        if (!HasBoard || tileMatch is { MatchWillSpawnBooster: true }) return;
        // A piece that a goal collects has left already, so it bursts at once.
        bool isGone = Board.GetTileViewData(tile) is SceneObject_TileViewData { SceneObject: null };
        float delay = isGone ? 0 : Settings.ColouredGemMatchedOrDestroyedPFXDelay;
        tileMatchPfxInstance?.BurstParticlesAtPositionDelayed(BoardUI.BoardToLocalPosition(tile.Position), delay);
    }

    /// <summary>Shows how a power-up appears.</summary>
    public void SpawnTileMatchBoosterSpawnPFX(Tile? tile)
    {
        if (Board == null || tile is not Bomb_Tile powerUp) return;
        var pool = tileMatchBoosterPfxRecyclers.GetValueOrDefault(powerUp.BombType)
            ?? throw new ArgumentOutOfRangeException(nameof(tile), powerUp.BombType, null);
        var effect = pool.GetNew();
        effect.GetOrAdd<ParticleEffectRecycler>().SetRecycler(pool);
        effect.Position = BoardUI.BoardToLocalPosition(tile.Position);
        if (Board.GetTileViewData(tile) is SceneObject_TileViewData { SceneObject: { } shown }) effect.GetOrAdd<Follower>().FollowObject(shown);
    }

    /// <summary>Marks the cells of a move that the player could make.</summary>
    public void ShowHint(AIMove move)
    {
        HintPfx.BurstParticlesAtPosition(BoardUI.BoardToLocalPosition(move.TileA));
        if (move.Type == AIMove.MoveType.SwapTiles) HintPfx.BurstParticlesAtPosition(BoardUI.BoardToLocalPosition(move.TileB));
    }

    public void HideHint() => HintPfx.Object.Get<ParticleSystem>()?.Clear();

    /// <summary>Tells the player that no move is left and the pieces will be shuffled.</summary>
    public void AnnounceShuffle()
    {
        Show(ShuffleSign.Instantiate(effectsContainer)).Forget(ShuffleSign.Name);

        static async Task Show(SceneObject sign)
        {
            await Wait.Seconds(ShuffleSignTime);
            sign.Destroy();
        }
    }

    void OnTileDestroyed(object sender, TileDestroyedEvent destroyed)
    {
        // Two disco balls clear the board with an effect of their own.
        if ((discoDiscoDarkenator.Exists() && discoDiscoDarkenator.IsActive) || Board == null) return;
        if (Board.GetTileViewData(destroyed.Tile) is StandardColour_TileViewData { DestructionVisualHandled: true }) return;
        // Pieces that a blast hits don't burst here: they are gone already, and the blast shines enough.
        if (destroyed.Tile is StandardColour_Tile && destroyed.DestroySource is not Bomb_Tile { IsBlast: true }) SpawnTileMatchOrDestroyedPFX(destroyed.Tile);
    }

    /// <summary>The object that darkens the board while two disco balls clear it.</summary>
    public SceneObject GetDiscoDiscoDarkenatorPFX()
    {
        if (discoDiscoDarkenator.Exists()) return discoDiscoDarkenator;
        EngineLog.Error("Error: This should already be instantiated");
        discoDiscoDarkenator = ViewLibrary.DiscoDiscoDarkenator.Instantiate(Object);
        return discoDiscoDarkenator;
    }

    // ---- Selection ----

    void OnTileSelected(object sender, TileSelectionChangedEvent selection)
    {
        if (match3Service != null) SetTileSelectionIndicator(selection.Selected, Board?.BoardToWorldPosition(selection.TilePosition));
    }

    public void SetTileSelectionIndicator(bool active, Vector2? position = null)
    {
        if (!tileSelectionIndicator.Exists()) return;
        tileSelectionIndicator.SetActive(active);
        if (position is { } place) tileSelectionIndicator.Position = place;
    }
}
