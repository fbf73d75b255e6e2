using Lumavale.LevelFlow;
using Lumavale.Outside;

namespace Lumavale.Events;

/// <summary>A player at a level that has unlocked the event, on one of its days, with no other event in the way.</summary>
public abstract class ContestGameTest<TEvent> : LevelFlowTest where TEvent : BaseRealtimeEvent
{
    protected const int Coins = 1000;

    protected static TEvent Event => RealtimeEventService.Find<TEvent>()!;

    protected static int StoredCoins => Stored(player => player.Inventory.Balance("CN"));

    protected static void StartOn(string day)
    {
        RunOnly<TEvent>(EventDates.Parse(day + "T10:00"));
        Start(level: 37, coins: Coins);
    }

    protected static void RestartAfter(TimeSpan time)
    {
        Step(60);
        OutsideWorld.UtcNow += time;
        Restart();
    }

    /// <summary>Waits until the object is there and at rest, and touches it.</summary>
    protected static void Press(PanelID panel, string name)
    {
        StepUntilThere(panel, name);
        Touch(panel, name);
    }

    protected static void StepUntilThere(PanelID panel, string name)
    {
        for (int frame = 0; !IsOpen(panel) || !Panels.GetPanel(panel).Object.FindDeep(name)!.IsActive; frame++)
        {
            Assert.True(frame < 3000, $"No {name} on {panel}; open are {string.Join(", ", Panels.GetActivePanelIds())}");
            StepUntil(Wait.NextFrame().AsTask());
        }
        Step(45);
    }

    protected static void OpenGift(PanelID box)
    {
        Press(box, "TapToOpen");
        Press(box, "TapToClaim");
        StepUntil(() => !IsOpen(box));
    }
}
