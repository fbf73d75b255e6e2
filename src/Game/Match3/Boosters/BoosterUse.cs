using System.Numerics;
using Lumavale.Match3.View;

namespace Lumavale.Match3;

/// <summary>One use of a booster on the board, and the object that shows it. Every wait throws when the level is left.</summary>
public sealed class BoosterUse(string boosterType, BoardPosition position, BoardController boardController, BoardUI boardUI, CancellationToken cancellation)
{
    readonly Match3EffectsService effects = Service.Get<Match3EffectsService>();
    SceneObject? sceneObject;

    public BoardPosition Position => position;

    public BoardState Board => boardController.BoardState;

    public AnimationSettings Settings => boardUI.ViewLibrary.AnimationSettings;

    /// <summary>True once the booster has hit something: then it must be paid.</summary>
    public bool HasHit { get; private set; }

    public Animator Animator => SceneObject.GetBelow<Animator>() ?? throw new InvalidOperationException($"{SceneObject} has no animator");

    public SceneObject SceneObject => sceneObject ?? throw new InvalidOperationException($"{boosterType} is not shown");

    public void Show(BoardPosition place) => sceneObject = effects.SpawnBoosterSceneObject(boosterType, place);

    /// <param name="place">A place in the world.</param>
    public void Show(Vector2 place) => sceneObject = effects.SpawnBoosterSceneObject(boosterType, place);

    /// <param name="speed">Cells per second.</param>
    public async Task Move(Vector2 place, float speed, Easing easing = default)
    {
        await SceneObject.MoveTo(place, Vector2.Distance(SceneObject.Position, place) / speed).Eased(easing).Wait(cancellation);
        cancellation.ThrowIfCancellationRequested();
    }

    /// <summary>Waits until the animator's state has come to its end.</summary>
    public async Task Play(int state)
    {
        await Animator.WaitAnimationCompleteAsync(state, cancellation);
        cancellation.ThrowIfCancellationRequested();
    }

    public ValueTask WaitSeconds(float seconds) => Wait.Seconds(seconds, cancellation);

    /// <summary>Hits one cell after another, from the start in that direction.</summary>
    /// <param name="spreadSpeed">Seconds from cell to cell.</param>
    public Task HitLine(BoardPosition start, Direction direction, float spreadSpeed)
    {
        HasHit = true;
        Service.TryGet<HapticService>()?.MediumImpact(loop: 3, delayMs: 50);
        return RocketDamage.DamageLineOfTiles(direction, start, Board, spreadSpeed, Settings.RowBombTileFallDelay);
    }

    /// <summary>Hits the tile at the position and all cells there.</summary>
    public void HitPosition()
    {
        HasHit = true;
        boardController.DamagePosition(position, damageBoth: true, out _);
    }

    public void End()
    {
        if (sceneObject != null) effects.ReleaseBoosterSceneObject(boosterType, sceneObject);
    }
}
