using Lumavale.Screens.Hub;
using Lumavale.Tutorial;

namespace Lumavale.Events;

/// <summary>The open letter: the quest that the player works on, with the way to the next level.</summary>
public sealed class UI_DailyRush_QuestActive : UI_DailyRush_Quest
{
    public required DailyRushGeneralBar progressBar;
    public required SceneObject playButtonObject;

    public override void SetUpQuest(QuestCardPosition questCardPosition, DailyRushSetItem setItem, int questNumber)
    {
        if (setItem.type == DailyRushSetItem.ItemType.Bonus)
            throw new InvalidOperationException("The current quest should never be bonus because bonus is automatically granted upon reaching the last one.");
        progressBar.SetUpBar(setItem, showPrevious: false);
        base.SetUpQuest(questCardPosition, setItem, questNumber);
    }

    public void UI_Play()
    {
        UIButtonClickedEvent.Fire(this, "DailyRush", "daily rush", includeEventInformation: true);
        FSM_HubWorld.OpenPregame();
    }

    /// <summary>Hides the button while the tutorial explains the letter.</summary>
    protected override void OnUpdate() => playButtonObject.SetActive(Service.TryGet<IFTUEService>()?.ActiveFTUE != FTUESectionId.DailyRush);
}
