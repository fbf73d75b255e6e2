using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>A goal to set off power-ups. When two are swapped, each counts.</summary>
public sealed class DailyRushGoalUsePowerups : DailyRushPowerupGoal<UsePowerupsGoalPlayerData>
{
    public override void InitializeEvent()
    {
        // No set may ask for a booster so far: see ValidateSetMetadata.
        CountInPlay<M3_Play_BoosterAppliedEvent>((booster, goal) => OneIf(booster.BoosterType == goal.powerupType));
        CountInPlay<BombExplodeEvent>((blast, goal) => blast.IsCombo
            ? HalvesOf(blast.ComboType).Count(half => half == goal.powerupType)
            : OneIf(Match3BoosterService.BombTypeToBoosterID(blast.BombType) == goal.powerupType));
    }

    protected override LocID TextOf(UsePowerupsGoalPlayerData data) => data.powerupType switch
    {
        Homing => "DailyRush_UsePlanes",
        Bomb => "DailyRush_UseBombs",
        Rocket => "DailyRush_UseRockets",
        DiscoBall => data.requiredCount == 1 ? "DailyRush_UseDiscoBall" : "DailyRush_UseDiscoBalls",
        _ => "Error_NotSaved", // The sets' validation reports any other type.
    };

    static string[] HalvesOf(ComboType combo) => combo switch
    {
        ComboType.DoubleHoming => [Homing, Homing],
        ComboType.HomingHorizontal or ComboType.HomingVertical => [Homing, Rocket],
        ComboType.DoubleRocket => [Rocket, Rocket],
        ComboType.DoubleLarge => [Bomb, Bomb],
        ComboType.LargeHoming => [Bomb, Homing],
        ComboType.LargeRocket => [Bomb, Rocket],
        ComboType.DiscoHoming => [DiscoBall, Homing],
        ComboType.DiscoRocket => [DiscoBall, Rocket],
        ComboType.DiscoLarge => [DiscoBall, Bomb],
        ComboType.DoubleDisco => [DiscoBall, DiscoBall],
        _ => throw new ArgumentOutOfRangeException(nameof(combo)),
    };
}
