namespace Lumavale.Match3.View;

public interface IMatch3CameraService : IService
{
    /// <summary>Shakes the board, from 0 (not at all) to 1. Shakes that come together add up to 1 at most.</summary>
    void ShakeCamera(float amount);
}
