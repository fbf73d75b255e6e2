using Lumavale.LevelFlow;

namespace Lumavale.Screens.Level;

/// <summary>Shows the win streak's chest, which the player would lose.</summary>
public sealed class WinStreakLoss : LossBlock
{
    /// <summary>Chests for a streak of one win, of two, and of three or more.</summary>
    public required SceneObject[] Chests { get; set; }

    public override LossKind Kind => LossKind.WinStreak;

    public override LocSubstring? TryShow()
    {
        int streak = Math.Min(Service.Get<GameSpecificMatch3Service>().PreviousWinStreak, Chests.Length);
        for (int i = 0; i < Chests.Length; i++) Chests[i].SetActive(i + 1 == streak);
        return streak == 0 ? null : new LocSubstring(new LocID("Lose_WinStreak"));
    }
}
