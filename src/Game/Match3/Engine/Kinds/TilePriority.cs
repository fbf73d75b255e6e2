namespace Lumavale.Match3;

/// <summary>Values by which positions are ranked as targets of homing flyers; higher ones come first.</summary>
public static class TilePriority
{
    public const int PRIORITY_NONE = 0;
    public const int PRIORITY_LOW = 10;
    public const int PRIORITY_MEDIUM = 100;
    public const int PRIORITY_HIGH = 1000;
    public const int PRIORITY_HIGHEST = 1000000;

    public static int GetTilePriority(TilePriorityType type) => type switch
    {
        TilePriorityType.Low => PRIORITY_LOW,
        TilePriorityType.Medium => PRIORITY_MEDIUM,
        TilePriorityType.High => PRIORITY_HIGH,
        TilePriorityType.Highest => PRIORITY_HIGHEST,
        _ => PRIORITY_NONE,
    };
}
