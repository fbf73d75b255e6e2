namespace Lumavale.UI;

/// <summary>The groups that a <see cref="BaseUIGroupSwapper"/> can show.</summary>
public static class UIGroups
{
    public const string
        EndlessOn = "Endless/On", EndlessOff = "Endless/Off", // the endless mode is played
        Level = "Place/Level", Hub = "Place/Hub",
        ShortGoalsOn = "ShortGoals/On", ShortGoalsOff = "ShortGoals/Off", // a goal is ahead
        DailyRushOn = "DailyRush/On", DailyRushOff = "DailyRush/Off"; // a goal of the day can be worked on
}
