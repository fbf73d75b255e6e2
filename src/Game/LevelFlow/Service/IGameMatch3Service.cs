using Lumavale.Match3;

namespace Lumavale.LevelFlow;

/// <summary>The match-3 service, with a player behind the levels.</summary>
public interface IGameMatch3Service : IMatch3Service
{
    /// <summary>Asked at the first move, one listener after another, until one returns true: then the player's record is saved.</summary>
    event Func<bool>? OnBeforeFirstMoveSave;

    /// <summary>Raised by every kind of continue, before the level goes on.</summary>
    event Action? OnContinue;

    BaseMatch3API Match3Api { get; }

    /// <summary>True when the player has made a move in this level.</summary>
    bool FirstMoveMade { get; }

    /// <summary>The win streak that the first move has put at stake.</summary>
    int PreviousWinStreak { get; }

    /// <summary>True when the player has got the booster as a gift, or has passed its level.</summary>
    bool IsBoosterUnlocked(string boosterType);

    /// <summary>Throws for a booster that no level unlocks.</summary>
    int GetBoosterUnlockedLevel(string boosterType);
}
