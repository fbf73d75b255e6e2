using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>A goal about one kind of power-up, whose id is the tier's metadata.</summary>
public abstract class DailyRushPowerupGoal<T> : BaseDailyRushGoal<T> where T : PowerupsGoalPlayerData, new()
{
    protected const string Homing = "Homing", Rocket = "Rocket", Bomb = "Bomb", DiscoBall = "DiscoBall";

    public override void ValidateSetMetadata(DailyRushBaseSetItem set)
    {
        if (!Match3BoosterService.IsPowerup(set.metaData ?? "")) throw new InvalidDataException($"{GoalID} goal type only supports powerup types in metadata!");
    }

    public override void SetGoalSprite(UIImage image, UIImage? imageShadow, UIImage? overlayIcon, bool usePrevious) =>
        image.Picture = Match3BoosterService.GetGiftboxBoosterIcon(GetTypedPlayerGoalData(usePrevious).powerupType);

    protected override T GenerateTypedGoalPlayerData(DailyRushBaseSetItem set) => new() { powerupType = set.metaData ?? "" };
}
