using Lumavale.Match3;
using Lumavale.Screens.Level;

namespace Lumavale.Samples;

static class LevelFlowSamples
{
    const string PreGame = "Match3/Play", Reward = "Match3/EndOfRound";

    [Sample(PreGame)]
    static void Early(PNL_PreGame panel) { }

    [Sample(PreGame)]
    static void LockedStreak(PNL_PreGame panel) => Show(panel, Match3LevelDifficulty.hard, streak: null);

    [Sample(PreGame)]
    static void FullStreak(PNL_PreGame panel) => Show(panel, Match3LevelDifficulty.superHard, streak: 3);

    [Sample(Reward)]
    static void LockedStreak(PNL_Reward panel) => Show(panel, Match3LevelDifficulty.normal, stars: 1, streak: null);

    [Sample(Reward)]
    static void SecondWin(PNL_Reward panel) => Show(panel, Match3LevelDifficulty.hard, stars: 2, streak: 2);

    static void Show(PNL_PreGame panel, Match3LevelDifficulty difficulty, int? streak) => panel.OnPopupShown(_ =>
    {
        panel.ShowReward(difficulty, isEarly: false);
        panel.Object.GetBelow<WinStreakWidget>(includeInactive: true)!.Show(streak != null, streak ?? 0);
    });

    static void Show(PNL_Reward panel, Match3LevelDifficulty difficulty, uint stars, int? streak) => panel.OnPopupShown(_ =>
    {
        panel.ShowResult(new() { LevelID = 40, Difficulty = difficulty, AddedMetaCurrencyAmount = stars, AddedSCAmount = 300 });
        panel.Object.GetBelow<WinStreakWidget>(includeInactive: true)!.Show(streak != null, streak ?? 0);
    });
}
