namespace Lumavale.Match3.View;

public class Dove_TileViewData : Animator_TileViewData
{
    /// <summary>Seconds since the last check whether the dove looks around.</summary>
    public float LookAroundTimer { get; set; }
}
