using Lumavale.LevelFlow;

namespace Lumavale.Screens.Level;

/// <summary>The chest of the win streak that is at stake.</summary>
public sealed class WinStreakLoss : LossBlock
{
    /// <summary>For one win, for two, and for more.</summary>
    public required SceneObject[] Chests { get; set; }

    public override LossKind Kind => LossKind.WinStreak;

    public override LocSubstring? TryShow()
    {
        int streak = Math.Min(Service.Get<GameSpecificMatch3Service>().PreviousWinStreak, Chests.Length);
        for (int i = 0; i < Chests.Length; i++) Chests[i].SetActive(i + 1 == streak);
        return streak == 0 ? null : new LocSubstring(new LocID("Lose_WinStreak"));
    }
}
