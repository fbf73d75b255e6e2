using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// What decorates the board: particles, flying icons, lines and masks. Places are those of the board container unless a name says otherwise. Nothing here
/// decides about the game, and the board waits for none of it unless a rule does.
/// </summary>
public interface IMatch3EffectsService : IService
{
    // ---- Particles ----

    /// <summary>Plays an effect. One without a pool or emitter is an error.</summary>
    /// <param name="rotation">In degrees.</param>
    /// <param name="overTimeReused">For effects that share an emitter: emits as long as the effect lasts, not in one burst.</param>
    void SpawnPFX(Match3PFXType type, Vector2 localPosition, float rotation = 0, bool overTimeReused = false);

    /// <inheritdoc cref="SpawnPFX(Match3PFXType, Vector2, float, bool)"/>
    void SpawnPFX(Match3PFXType type, BoardPosition position, float rotation = 0, bool overTimeReused = false);

    /// <summary>The same, and answers the effect's object to who wants to move it; none for effects that share an emitter.</summary>
    SceneObject? SpawnPFXGO(Match3PFXType type, Vector2 localPosition, float rotation = 0);

    SceneObject GetPFXTemplate(Match3PFXType type);

    /// <summary>The emitter that all effects of the type share.</summary>
    ReusedBurstParticle GetReusedBurstParticle(Match3PFXType type);

    /// <summary>Makes the shared emitter of a kind's own effect, once.</summary>
    void RegisterReusedEffect(SceneObject template, string effectId);

    ReusedBurstParticle? GetRegisteredReusedEffect(string effectId);

    /// <summary>The burst of a coloured piece; none when its match makes a power-up.</summary>
    void SpawnTileMatchOrDestroyedPFX(Tile tile, TileMatch? tileMatch = null);

    /// <summary>A power-up appears.</summary>
    void SpawnTileMatchBoosterSpawnPFX(Tile? tile);

    /// <summary>Marks the cells of a move that the player could make.</summary>
    void ShowHint(AIMove move);

    void HideHint();

    /// <summary>Tells the player that no move is left and the pieces will be shuffled.</summary>
    void AnnounceShuffle();

    // ---- Objects ----

    /// <summary>Throws a copy of the sprite off the board.</summary>
    /// <param name="velocity">Zero: by chance, upward.</param>
    Task CreatePopoff(Sprite spriteRenderer, Vector2 velocity = default);

    /// <summary>What darkens the board for two disco balls.</summary>
    SceneObject GetDiscoDiscoDarkenatorPFX();

    /// <summary>Draws a line from cell to cell, with an effect at its end.</summary>
    Task ShowTargetLine(
        BoardPosition position, BoardPosition targetPosition, SceneObjectRecycler targetLineRecycler, float delayBeforeDestroy,
        CancellationToken cancellationToken, Color colour);

    // ---- Icons that fly to the goals ----

    /// <summary>Some icon is on its way to a goal.</summary>
    bool GoalFlyoutActive { get; }

    /// <summary>Ends when the icon has arrived.</summary>
    Task SpawnFlyoutIcon(FlyoutParams flyout);

    /// <summary>Flies an icon to its goal, where it is counted.</summary>
    /// <param name="incrementGoal">Counts it as being on its way.</param>
    Task SpawnGoalIconFlyout(FlyoutParams flyout, GoalTarget goalTarget, bool incrementGoal = true);

    /// <summary>For obstacles that collect pieces themselves.</summary>
    Task SpawnGoalIconFlyoutToGoSomewhereAsideFromGoals(FlyoutParams flyout);

    void IncrementGoalWithoutFlyout(GoalTarget goalTarget);

    /// <summary>Shows now that the first goal that still takes the piece will count it. Without this the board shows it when the piece begins to go.</summary>
    void IncrementGoalUIWithoutFlyout(Tile tile);

    /// <inheritdoc cref="IncrementGoalUIWithoutFlyout(Tile)"/>
    void IncrementGoalUIWithoutFlyout(Cell cell);
}
