using System.Numerics;

namespace Lumavale.Match3;

/// <summary>
/// Timings that rules read while they run: seconds, unless the name says otherwise. All are 0 in a view without animations.
/// A spread speed is in seconds, too: the time from one cell or ring to the next. Any other speed is in cells per second.
/// </summary>
public interface IAnimationSettings
{
    float AIHintTime => 0;
    float RadiusBombSpreadSpeed => 0;
    float BombLockTilesTime => 0;
    float RowBombDamageSpreadSpeed => 0;
    float RowBombTileFallDelay => 0;
    float PlaneRocketBombExplodeAnimTime => 0;
    float LargeBombComboRowDelay => 0;
    float DiscoBallComboReplaceTime => 0;
    float DiscoBallComboReplaceDelayTime => 0;
    float DiscoBallComboDestroyDelayTime => 0;
    float DiscoBallTransitionTime => 0;
    float DiscoBallComboFireTime => 0;
    float DiscoDiscoBombSpreadSpeed => 0;
    float HugeBombCameraShake => 0;
    float DiscoBallBombExplodeTime => 0;
    float FireworksAnimationSpeed => 0;
    float FireworksDamageSpreadSpeed => 0;
    float FireworksDamageDelay => 0;
    float ArrowFlightSpeed => 0;
    float ArrowFallSpeed => 0;
    float ArrowRotationSpeed => 0;
    Vector3 ArrowFallRotation => default;
    float HammerAnimationSpeed => 0;
    float GloveAnimationSpeed => 0;
    float DestroyDuration => 0;
    float DestroyGemShatterPFXDelay => 0;
    float MatchedGemShatterPFXDelay => 0;
    float ColouredGemMatchedOrDestroyedPFXDelay => 0;
    float LockedTileUnfreezeTime => 0;
    float HomingBombExplodeAnimTime => 0;
    float HomingBombPfxTime => 0;
    float EORRayDelay => 0;
    float EORRaySpeed => 0;
    float EOREndDelay => 0;
    float PanToNextSectionDelay => 0;
    float PanToNextSectionTime => 0;
}
