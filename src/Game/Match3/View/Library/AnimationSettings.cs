using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// Every time, speed and curve of the board's animations: seconds and cells per second, where nothing else is said. Shakes go from 0 to 1. What rules
/// read, too, stands in <see cref="IAnimationSettings"/>.
/// </summary>
public sealed class AnimationSettings : Asset, IAnimationSettings
{
    // ---- Hints and selection ----

    /// <summary>The player has not moved for so long when a hint comes.</summary>
    public float AIHintTime { get; set; } = 2;

    public float AIHintAnimationTime { get; set; } = 1;

    /// <summary>There and back: 0 is rest, 1 the whole way.</summary>
    public Curve HintAnimationCurve { get; set; } = Curve.EaseInOut(0, 0, 1, 1);

    public float TileSelectShakeDuration { get; set; } = .5f;

    /// <summary>Sideways, in cells; it ends at 0.</summary>
    public Curve TileSelectShakeCurve { get; set; }

    // ---- Coming and going ----

    public Curve SpawnedEasing { get; set; } = Curve.Linear(0, 0, 1, 1);

    /// <summary>From full size (0) to nothing (1).</summary>
    public Curve DestroyedEasing { get; set; } = Curve.Linear(0, 0, 1, 1);

    public float DestroyDuration { get; set; } = .5f;

    public float DestroyGemShatterPFXDelay { get; set; } = .35f;

    public float MatchedDuration { get; set; } = .5f;

    public float MatchedGemShatterPFXDelay { get; set; } = .4f;

    /// <summary>From the match to the burst of a coloured piece.</summary>
    public float ColouredGemMatchedOrDestroyedPFXDelay { get; set; } = .4f;

    public float SpawnDuration { get; set; } = .5f;

    /// <summary>A new power-up waits for the pieces that merge into it.</summary>
    public float BoosterSpawnDelay { get; set; } = .5f;

    public float TileMergeDuration { get; set; } = .5f;

    public GoalFlyoutAnimationSettings GoalFlyoutAnimationSettings { get; set; } = new();

    // ---- Moving ----

    public float SwapTime { get; set; } = .125f;

    public float ShuffleTime { get; set; } = 1;

    public float PanToNextSectionTime { get; set; } = 1;

    public float PanToNextSectionDelay { get; set; } = 1;

    /// <summary>A factor: the diagonal way is longer.</summary>
    public float DiagonalFallSpeed { get; set; } = 1.41421f;

    /// <summary>A tile begins to fall so much later than the one ahead of it.</summary>
    public float FallDelay { get; set; } = .08f;

    /// <summary>Columns begin to fall up to so many seconds apart, so that a large refill does not come in rigid rows.</summary>
    public float FallStagger { get; set; }

    /// <summary>The speed of a fall by the seconds since it began.</summary>
    public Curve FallSpeedCurve { get; set; } = Curve.Linear(0, 0, 3, 10);

    public float LandDuration { get; set; }

    /// <summary>How much flatter a landed tile is.</summary>
    public Curve LandSquishCurve { get; set; }

    /// <summary>How far a landed tile bounces back, in cells.</summary>
    public Curve LandBounceCurve { get; set; }

    /// <summary>For belts: a step, or a way through a tunnel.</summary>
    public float ConveyorBeltMoveTime { get; set; }

    // ---- Rockets ----

    public float RowBombDelay { get; set; } = .6f;

    public float RowBombDelayQuad { get; set; } = .6f;

    /// <summary>From each cell of the row to the next one.</summary>
    public float RowBombDamageSpreadSpeed { get; set; } = .05f;

    public float RowBombTileFallDelay { get; set; } = 1.5f;

    public float RowBombSpreadAnimationSpeed { get; set; } = 30;

    public Curve RowBombSpreadAnimationCurve { get; set; } = Curve.Linear(0, 0, 1, 1);

    // ---- Bombs ----

    public float LargeBombComboRowDelay { get; set; } = .2f;

    public float LargeBombWindUpTime { get; set; } = .4f;

    /// <summary>From each ring of the blast to the next one.</summary>
    public float RadiusBombSpreadSpeed { get; set; } = .1f;

    /// <summary>Tiles around a blast stay so long before they fall.</summary>
    public float BombLockTilesTime { get; set; } = .2f;

    // ---- Homing flyers ----

    public float PlaneRocketBombAcceleration { get; set; } = 15;

    public float PlaneRocketBombMaxSpeed { get; set; } = 15;

    public float PlaneRocketBombRotationSpeed { get; set; } = .5f;

    public float PlaneRocketBombExplodeAnimTime { get; set; }

    public float HomingBombMaxSpeed { get; set; } = 15;

    public float HomingBombAcceleration { get; set; } = 15;

    public float HomingBombExplodeAnimTime { get; set; }

    public float HomingBombRotationSpeed { get; set; } = .5f;

    public float HomingBombMaxRotationSpeed { get; set; } = 500;

    public float HomingBombRotationAcceleration { get; set; } = 200;

    public float HomingBombPfxTime { get; set; }

    // ---- Disco balls ----

    /// <summary>Until a piece has turned into a power-up.</summary>
    public float DiscoBallComboReplaceTime { get; set; }

    /// <summary>From one such piece to the next.</summary>
    public float DiscoBallComboReplaceDelayTime { get; set; }

    public float DiscoBallComboDestroyDelayTime { get; set; }

    /// <summary>The flight of a line to its piece.</summary>
    public float DiscoBallComboMissleTime { get; set; }

    public float DiscoBallTransitionTime { get; set; } = 1;

    public float DiscoBallComboFireTime { get; set; }

    public float DiscoBallBombExplodeTime { get; set; } = .8f;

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

    public float FireworksDamageSpreadSpeed { get; set; } = .05f;

    public float FireworksDamageDelay { get; set; } = .01f;

    public float FireworksAnimationSpeed { get; set; } = 30;

    public float ArrowFlightSpeed { get; set; } = 30;

    public float ArrowFallSpeed { get; set; } = 30;

    public float ArrowRotationSpeed { get; set; } = 30;

    /// <summary>In degrees.</summary>
    public float ArrowFallTurn { get; set; } = 30;

    public Vector3 ArrowFallRotation => new(0, 0, ArrowFallTurn);

    public float HammerAnimationSpeed { get; set; } = 30;

    public float GloveAnimationSpeed { get; set; } = 30;

    // ---- The rest ----

    public float LockedTileUnfreezeTime { get; set; } = .1f;

    /// <summary>The bonus at the end of a level: from ray to ray, their speed, and a last pause.</summary>
    public float EORRayDelay { get; set; } = .1f;

    public float EORRaySpeed { get; set; } = 30;

    public float EOREndDelay { get; set; }

    /// <summary>The number of frames that come nearest to the time, as long as frames are as now; at least 1 for any time but 0.</summary>
    public static int ToFrameTime(float seconds) => seconds == 0 ? 0 : Math.Max(1, (int)MathF.Round(seconds * (1 / Time.Delta)));
}
