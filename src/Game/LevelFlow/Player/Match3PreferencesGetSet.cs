namespace Lumavale.LevelFlow;

/// <summary>Number of levels begun since the last win. It is counted on this device, not in the player's record.</summary>
public static class Match3PreferencesGetSet
{
    const string LoseStreakKey = "LoseStreak";

    public static int GetLoseStreak() => Preferences.GetInt(LoseStreakKey);

    public static void AddOneToCurrentLoseStreak() => Preferences.Set(LoseStreakKey, GetLoseStreak() + 1);

    public static void ResetLoseStreak() => Preferences.Set(LoseStreakKey, 0);
}
