namespace Lumavale.Backend;

/// <summary>The signed-in player.</summary>
public interface IQVUser
{
    int CurrentMatch3Level { get; }
    int CurrentWeddingId { get; }
    int CurrentStreak { get; }
}
