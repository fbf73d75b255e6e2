using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The step of the hub's visit in which each <see cref="IHubGainButton"/> shows its gain, one a moment after the other.</summary>
public static class HubButtonGains
{
    const float SecondsBetweenButtons = .2f;

    [FSMContructor]
    static void JoinTheHub(StateMachineConstructor root) => FSM_HubWorld.AddPopupStep(HubPopupStep.ButtonPointGains, _ => PlayButtonPointGains());

    static async Task<bool> PlayButtonPointGains()
    {
        List<Task> gains = [];
        foreach (var button in UIPanel.UIPanelService.GetPanel(UIPanelIds.HubWorld).Object.GetAllBelow<IHubGainButton>().OrderBy(button => button.GainOrder))
        {
            if (gains is [.., { IsCompleted: false }]) await Wait.Seconds(SecondsBetweenButtons);
            gains.Add(button.PlayGains());
        }
        await Task.WhenAll(gains);
        return false;
    }
}
