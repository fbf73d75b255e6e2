namespace Lumavale.LevelFlow;

public sealed partial class GameSpecificMatch3Service
{
    /// <summary>When the bonus of the level began, in unscaled seconds.</summary>
    public static float EoRStartedTime { get; set; }
}
