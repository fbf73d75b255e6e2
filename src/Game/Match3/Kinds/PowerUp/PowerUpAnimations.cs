namespace Lumavale.Match3;

/// <summary>Names of the animations that the power-ups ask for. Their tile is the power-up; in a combination it is the one that the player moved.</summary>
public static class PowerUpAnimations
{
    public const string BombExplode = "BombExplode";
    public const string HorizontalRocket = "HorizontalRocket";
    public const string VerticalRocket = "VerticalRocket";

    /// <summary>The homing power-up takes off.</summary>
    public const string HomingBombInitial = "HomingBombInitial";

    /// <summary>The homing power-up flies to its target and lands. The data is a <see cref="BombEventData_Homing"/>.</summary>
    public const string HomingBomb = "HomingBomb";

    /// <summary>A further flyer of the same power-up flies to its target and lands.</summary>
    public const string HomingBombNewFlyout = "HomingBombNewFlyout";

    public const string DiscoBallBombCharging = "DiscoBallBombCharging";

    /// <summary>The disco ball reaches for the piece at the target position. The data is its colour.</summary>
    public const string DiscoBallTargetColour = "DiscoBallTargetColour";

    /// <summary>The disco ball goes off, alone or after it has made power-ups.</summary>
    public const string DiscoBallBombExplode = "DiscoBallBombExplode";

    /// <summary>The two power-ups of a combination join; the target is the other one.</summary>
    public const string BoosterCombine = "BoosterCombine";

    /// <summary>The two power-ups of a combination join, and the homing one takes off with the other.</summary>
    public const string CombineHomingInitial = "CombineHomingInitial";

    /// <summary>A bomb explodes at the target position, to which a flyer has carried it.</summary>
    public const string BombExplodeParticlesOnly = "BombExplodeParticlesOnly";

    public const string QuadRocket = "QuadRocket";
    public const string TripleRowQuadRocket = "TripleRowQuadRocket";
    public const string LargeBombComboExplode = "LargeBombComboExplode";
    public const string DiscoBallDoubleBombExplode = "DiscoBallDoubleBombExplode";
    public const string DiscoBallCreateBombCharging = "DiscoBallCreateBombCharging";

    /// <summary>The disco ball turns the piece at the target position into a power-up.</summary>
    public const string DiscoBallCreateBomb = "DiscoBallCreateBomb";
}
