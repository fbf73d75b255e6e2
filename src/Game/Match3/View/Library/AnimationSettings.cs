using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// All times, speeds and curves of the board's animations. Where nothing else is said, they are in seconds and cells per second, and turns in degrees per
/// second. Shakes go from 0 to 1. The values that the rules read, too, stand in <see cref="IAnimationSettings"/>.
/// </summary>
public sealed class AnimationSettings : Asset, IAnimationSettings
{
    // ---- Hints and selection ----

    /// <summary>The time without a move after which a hint comes.</summary>
    public float AIHintTime { get; set; } = 2;

    public float AIHintAnimationTime { get; set; } = 1;

    /// <summary>How far a hint moves a tile: 0 is rest, 1 the whole way.</summary>
    public Curve HintAnimationCurve { get; set; } = Curve.EaseInOut(0, 0, 1, 1);

    public float TileSelectShakeDuration { get; set; } = .5f;

    /// <summary>How far a touched tile moves sideways, in cells. The curve ends at 0.</summary>
    public Curve TileSelectShakeCurve { get; set; }

    // ---- Coming and going ----

    /// <summary>Has no effect: a new tile has its full size at once.</summary>
    public Curve SpawnedEasing { get; set; } = Curve.Linear(0, 0, 1, 1);

    /// <summary>How a tile shrinks, from full size (0) to nothing (1).</summary>
    public Curve DestroyedEasing { get; set; } = Curve.Linear(0, 0, 1, 1);

    public float DestroyDuration { get; set; } = .5f;

    public float DestroyGemShatterPFXDelay { get; set; } = .35f;

    public float MatchedDuration { get; set; } = .5f;

    public float MatchedGemShatterPFXDelay { get; set; } = .4f;

    /// <summary>The time from the match to the burst of a coloured piece.</summary>
    public float ColouredGemMatchedOrDestroyedPFXDelay { get; set; } = .4f;

    public float SpawnDuration { get; set; } = .5f;

    /// <summary>How long a new power-up waits for the pieces that merge into it.</summary>
    public float BoosterSpawnDelay { get; set; } = .5f;

    public float TileMergeDuration { get; set; } = .5f;

    public GoalFlyoutAnimationSettings GoalFlyoutAnimationSettings { get; set; } = new();

    // ---- Moving ----

    public float SwapTime { get; set; } = .125f;

    public float ShuffleTime { get; set; } = 1;

    public float PanToNextSectionTime { get; set; } = 1;

    public float PanToNextSectionDelay { get; set; } = 1;

    /// <summary>Factor for the speed of a diagonal fall, whose way is longer.</summary>
    public float DiagonalFallSpeed { get; set; } = 1.41421f;

    /// <summary>How much later a tile begins to fall than the one ahead of it.</summary>
    public float FallDelay { get; set; } = .08f;

    /// <summary>The longest time between the starts of two columns, so that a large refill does not come in rigid rows.</summary>
    public float FallStagger { get; set; }

    /// <summary>The speed of a fall, by the seconds since it began.</summary>
    public Curve FallSpeedCurve { get; set; } = Curve.Linear(0, 0, 3, 10);

    public float LandDuration { get; set; }

    /// <summary>How much flatter a landed tile is: 0 for its full height, 1 for none.</summary>
    public Curve LandSquishCurve { get; set; }

    /// <summary>How far a landed tile bounces back, in cells.</summary>
    public Curve LandBounceCurve { get; set; }

    /// <summary>The time for one step of a belt, or for the way through its tunnel.</summary>
    public float ConveyorBeltMoveTime { get; set; }

    // ---- Rockets ----

    /// <summary>The time from a rocket's launch to the camera's shake.</summary>
    public float RowBombDelay { get; set; } = .6f;

    /// <summary>The same for two crossed rockets.</summary>
    public float RowBombDelayQuad { get; set; } = .6f;

    /// <summary>The time from each cell of the row to the next one.</summary>
    public float RowBombDamageSpreadSpeed { get; set; } = .05f;

    public float RowBombTileFallDelay { get; set; } = 1.5f;

    public float RowBombSpreadAnimationSpeed { get; set; } = 30;

    public Curve RowBombSpreadAnimationCurve { get; set; } = Curve.Linear(0, 0, 1, 1);

    // ---- Bombs ----

    public float LargeBombComboRowDelay { get; set; } = .2f;

    public float LargeBombWindUpTime { get; set; } = .4f;

    /// <summary>The time from each ring of the blast to the next one.</summary>
    public float RadiusBombSpreadSpeed { get; set; } = .1f;

    /// <summary>How long nothing falls into the place of a blast.</summary>
    public float BombLockTilesTime { get; set; } = .2f;

    // ---- Homing flyers ----

    public float PlaneRocketBombAcceleration { get; set; } = 15;

    public float PlaneRocketBombMaxSpeed { get; set; } = 15;

    /// <inheritdoc cref="HomingBombRotationSpeed"/>
    public float PlaneRocketBombRotationSpeed { get; set; } = .5f;

    public float PlaneRocketBombExplodeAnimTime { get; set; }

    public float HomingBombMaxSpeed { get; set; } = 15;

    public float HomingBombAcceleration { get; set; } = 15;

    public float HomingBombExplodeAnimTime { get; set; }

    /// <summary>How fast a flyer turns at first.</summary>
    public float HomingBombRotationSpeed { get; set; } = .5f;

    public float HomingBombMaxRotationSpeed { get; set; } = 500;

    public float HomingBombRotationAcceleration { get; set; } = 200;

    /// <summary>The time from the blast of a take-off to the flight.</summary>
    public float HomingBombPfxTime { get; set; }

    // ---- Disco balls ----

    /// <summary>The time from one piece to the next, when a disco ball hits them or turns them into power-ups.</summary>
    public float DiscoBallComboReplaceTime { get; set; }

    /// <summary>The time from the start of a line until its piece vanishes, to become a power-up.</summary>
    public float DiscoBallComboReplaceDelayTime { get; set; }

    /// <summary>The time from the end of the piece to the power-up in its place.</summary>
    public float DiscoBallComboDestroyDelayTime { get; set; }

    /// <summary>The time in which a line flies to its piece.</summary>
    public float DiscoBallComboMissleTime { get; set; }

    public float DiscoBallTransitionTime { get; set; } = 1;

    public float DiscoBallComboFireTime { get; set; }

    public float DiscoBallBombExplodeTime { get; set; } = .8f;

    /// <inheritdoc cref="RadiusBombSpreadSpeed"/>
    public float DiscoDiscoBombSpreadSpeed { get; set; }

    // ---- Shakes ----

    public float BombCameraShake { get; set; } = .9f;

    public float HugeBombCameraShake { get; set; } = 1;

    public float RocketCameraShake { get; set; }

    public float DoubleRocketCameraShake { get; set; }

    public float PlaneCameraShake { get; set; } = .1f;

    public float HomingRocketCameraShake { get; set; } = .9f;

    public float HomingLargeBombCameraShake { get; set; } = .9f;

    public float TripleRocketCameraShake { get; set; }

    public float DiscoBallBombCameraShake { get; set; }

    public float DoubleDiscoBallBombCameraShake { get; set; } = 1;

    public float HammerCameraShake { get; set; } = .9f;

    // ---- Boosters held in the hand ----

    /// <inheritdoc cref="RowBombDamageSpreadSpeed"/>
    public float FireworksDamageSpreadSpeed { get; set; } = .05f;

    public float FireworksDamageDelay { get; set; } = .01f;

    public float FireworksAnimationSpeed { get; set; } = 30;

    public float ArrowFlightSpeed { get; set; } = 30;

    public float ArrowFallSpeed { get; set; } = 30;

    /// <summary>In cells per second: the arrow has turned when it would have fallen its way at this speed.</summary>
    public float ArrowRotationSpeed { get; set; } = 30;

    /// <summary>Degrees.</summary>
    public float ArrowFallTurn { get; set; } = 30;

    public Vector3 ArrowFallRotation => new(0, 0, ArrowFallTurn);

    public float HammerAnimationSpeed { get; set; } = 30;

    public float GloveAnimationSpeed { get; set; } = 30;

    // ---- The rest ----

    public float LockedTileUnfreezeTime { get; set; } = .1f;

    /// <summary>The time from ray to ray, in the bonus at the end of a level. The next two are the rays' speed and a last pause.</summary>
    public float EORRayDelay { get; set; } = .1f;

    public float EORRaySpeed { get; set; } = 30;

    public float EOREndDelay { get; set; }

    /// <summary>Converts a time to a number of frames as long as the present one; at least 1 for any time but 0.</summary>
    public static int ToFrameTime(float seconds) => seconds == 0 ? 0 : Math.Max(1, (int)MathF.Round(seconds * (1 / Time.Delta)));
}
