using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>A goal to make power-ups, by a match or by a disco ball.</summary>
public sealed class DailyRushGoalCreatePowerups : DailyRushPowerupGoal<CreatePowerupsGoalPlayerData>
{
    public override void InitializeEvent()
    {
        CountInPlay<PowerupCreatedEvent>((made, goal) => OneIf(made.BoosterID == goal.powerupType));
        CountInPlay<DiscoBallCreateBombEvent>((made, goal) =>
            OneIf(made.CreatedTile is Bomb_Tile powerup && Match3BoosterService.BombTypeToBoosterID(powerup.BombType) == goal.powerupType));
    }

    public override void SetGoalSprite(UIImage image, UIImage? imageShadow, UIImage? overlayIcon, bool usePrevious)
    {
        base.SetGoalSprite(image, imageShadow, overlayIcon, usePrevious);
        overlayIcon?.Object.SetActive(true);
    }

    protected override LocID TextOf(CreatePowerupsGoalPlayerData data) => data.powerupType switch
    {
        Homing => "DailyRush_MakePlanes",
        Bomb => "DailyRush_MakeBombs",
        Rocket => "DailyRush_MakeRockets",
        DiscoBall => data.requiredCount == 1 ? "DailyRush_MakeDiscoBall" : "DailyRush_MakeDiscoBalls",
        _ => "Error_NotSaved", // The sets' validation reports any other type.
    };
}
