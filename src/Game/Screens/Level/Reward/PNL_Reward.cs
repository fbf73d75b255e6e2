using Lumavale.LevelFlow;

namespace Lumavale.Screens.Level;

/// <summary>The level is won: shows what it pays, and leads back to the hub.</summary>
public sealed class PNL_Reward : UIPanel
{
    public async Task UI_NextLevel()
    {
        await AsyncCall.Try(Service.Get<GameSpecificMatch3Service>().WaitMatch3ResultsSaved(), rethrowException: false);
        if (FSM_Match3.IsWithoutHub) FSM_Match3.OpenPregame();
        else FSM_Match3.Leave();
    }
}
