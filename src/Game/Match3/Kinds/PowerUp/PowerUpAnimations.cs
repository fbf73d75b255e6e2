namespace Lumavale.Match3;

/// <summary>Names of the animations that the power-ups ask for. The tile is the power-up, in a combination the one that the player moved.</summary>
public static class PowerUpAnimations
{
    public const string BombExplode = "BombExplode";
    public const string HorizontalRocket = "HorizontalRocket";
    public const string VerticalRocket = "VerticalRocket";

    /// <summary>The homing power-up takes off.</summary>
    public const string HomingBombInitial = "HomingBombInitial";

    /// <summary>It flies to the target, until it lands. The data is a <see cref="BombEventData_Homing"/>.</summary>
    public const string HomingBomb = "HomingBomb";

    /// <summary>So does a further flyer of the same power-up.</summary>
    public const string HomingBombNewFlyout = "HomingBombNewFlyout";

    public const string DiscoBallBombCharging = "DiscoBallBombCharging";

    /// <summary>The disco ball reaches for the piece at the target position. The data is its colour.</summary>
    public const string DiscoBallTargetColour = "DiscoBallTargetColour";

    public const string DiscoBallBombExplode = "DiscoBallBombExplode";

    /// <summary>The two power-ups of a combination join; the target is the other one.</summary>
    public const string BoosterCombine = "BoosterCombine";

    /// <summary>The same for a flyer that takes the other one along.</summary>
    public const string CombineHomingInitial = "CombineHomingInitial";

    /// <summary>The bomb that a flyer has carried to the target position.</summary>
    public const string BombExplodeParticlesOnly = "BombExplodeParticlesOnly";

    public const string QuadRocket = "QuadRocket";
    public const string TripleRowQuadRocket = "TripleRowQuadRocket";
    public const string LargeBombComboExplode = "LargeBombComboExplode";
    public const string DiscoBallDoubleBombExplode = "DiscoBallDoubleBombExplode";
    public const string DiscoBallCreateBombCharging = "DiscoBallCreateBombCharging";

    /// <summary>The disco ball turns the piece at the target position into a power-up.</summary>
    public const string DiscoBallCreateBomb = "DiscoBallCreateBomb";
}
