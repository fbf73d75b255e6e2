using System.Globalization;

namespace Lumavale.Outside.Embedded;

/// <summary>Levels, lives and boosters.</summary>
static class Match3Functions
{
    [Function]
    static void CompleteLevel(FunctionCall call)
    {
        var win = call.Arguments;
        var core = call.Player.Core;
        bool isEndless = win.Flag("isEndlessLevel");
        int level = isEndless ? core.EndlessRound : core.Level;
        if (level < 1 || win.Number("expectedLevel") != level) throw new Refusal($"The player is at {(isEndless ? "round" : "level")} {level}");

        call.Give(Inventory.Coins, win.Amount("gainedCash"));
        core.WinStreak = core.Level >= win.Number("streakUnlockLevel") ? checked(win.Amount("previousStreak") + 1) : 0;
        core.TotalWinStreak = checked(win.Amount("previousTotalStreak") + 1);
        core.Attempts = 0;
        if (isEndless) EndlessFunctions.WinRound(call, win.Amount("gainedStars"));
        else
        {
            call.Give(Inventory.Stars, win.Amount("gainedStars"));
            core.Level = checked(level + 1);
            GiveUnlockGift(call, core.Level);
        }
        if (win.Flag("lifeConsumed", fallback: true)) core.Recharge(1, call.Backend.Now); // the first move has cost it
        CountWin(core, call.Backend.Now);
        AdjustDifficulty(call.Player.Secondary, newStep: win.Number("difficultySetDelta", fallback: -1));
        call.Result["unlockedPowerups"] = false; // power-ups open at a level, and the game checks that itself
    }

    [Function]
    static void ContinueLevel(FunctionCall call)
    {
        call.Inventory.Pay(Inventory.Coins, call.Arguments.Amount("continueCost"));
        if (call.Player.Secondary is { FirstContinueLevel: < 0 } record) record.FirstContinueLevel = call.Arguments.Number("levelIndex", fallback: -1);
    }

    [Function]
    static void BuyLives(FunctionCall call)
    {
        var core = call.Player.Core;
        int lives = call.Arguments.Amount("rechargeAmount");
        call.Inventory.Pay(Inventory.Coins, call.Arguments.Amount("cost"));
        if (call.Arguments.Flag("isInfiniteLives")) call.Give(ItemIds.InfiniteLives_60Minutes);
        else core.ExtraLives = checked(core.ExtraLives + lives - core.Recharge(lives, call.Backend.Now));
    }

    [Function]
    static void BoosterUnlockedClaim(FunctionCall call)
    {
        int level = call.Player.Core.Level;
        if (level < call.Arguments.Number("UnlockedLevel")) throw new Refusal($"The player is only at level {level}");
        GiveFirst(call, call.Backend.Title.Booster(call.Arguments.Name("BoosterID")).ItemId, call.Arguments.Amount("Quantity"));
    }

    /// <summary>Gives the boosters that the catalogue holds for reaching this level.</summary>
    static void GiveUnlockGift(FunctionCall call, int level)
    {
        foreach (var (booster, count) in (call.Backend.Title.Find($"{ItemIds.UnlockGiftPrefix}{level}")?.Bundle?.BundledItems ?? []).CountBy(id => id))
            GiveFirst(call, booster, count);
    }

    /// <summary>Each booster's gift comes once, whether by its claim or with a win.</summary>
    static void GiveFirst(FunctionCall call, string booster, int count)
    {
        // The flag that Unlock sets isn't enough: power-ups have none, and a late save can clear one.
        bool isFirst = call.Player.FirstTime(booster);
        if (call.Player.Core.Unlock(booster) && isFirst) call.Give(booster, count);
    }

    /// <summary>The average counts only days with a win. Their number isn't stored, but follows from the average and the number of wins.</summary>
    static void CountWin(CoreRecord core, DateTime now)
    {
        string today = now.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        float days = (core.LevelsPerDay > 0 ? MathF.Round(core.LevelsWon / core.LevelsPerDay) : 0) + (core.DayOfLastWin == today ? 0 : 1);
        core.LevelsWon++;
        core.LevelsPerDay = core.LevelsWon / Math.Max(days, 1);
        core.DayOfLastWin = today;
    }

    static void AdjustDifficulty(SecondaryRecord record, int newStep)
    {
        if (newStep >= 0) record.DifficultyStep = newStep;
        record.LastMatchWasLoss = false;
        record.EasedLevelsLeft = Math.Max(0, record.EasedLevelsLeft - 1);
        if (record.EasedLevelsLeft == 0) record.EasementGivesMoves = false;
    }
}
