namespace Lumavale.Match3.View;

public class Dove_TileViewData : Animator_TileViewData
{
    /// <summary>Seconds since the dove last thought of looking around.</summary>
    public float LookAroundTimer { get; set; }
}
