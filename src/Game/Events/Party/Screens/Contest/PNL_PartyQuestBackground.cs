using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>Tilda explains the lake, once, page by page. For the first page the crowd is lifted out of the dark.</summary>
public sealed class PNL_PartyQuestBackground : UIPanel_Validated
{
    public required SceneObject[] tutorialSections;
    /// <summary>Takes the crowd for the first page. It lies in the middle of the screen, like the crowd's own parent.</summary>
    public required SceneObject CrowdHolder { get; set; }

    (SceneObject Crowd, SceneObject? Home)? borrowedCrowd;
    Action? onTutorialComplete;
    int currentTutorial;

    public void ShowContestStart(SceneObject crowd, Action onTutorialClosed)
    {
        borrowedCrowd = (crowd, crowd.Parent);
        onTutorialComplete = onTutorialClosed;
        crowd.SetParent(CrowdHolder, keepWorldPose: false);
    }

    public void UI_Continue()
    {
        ReturnAvatars();
        if (currentTutorial + 1 < tutorialSections.Length)
        {
            ShowPage(currentTutorial + 1);
            return;
        }
        PartyQuestScriptable.Current.TutorialSeen = true;
        UIPanelService.Hide(PanelId);
        onTutorialComplete?.Invoke();
    }

    protected override void OnTurnOn() => ShowPage(0);

    protected override void OnTurnOff() => ReturnAvatars();

    void ShowPage(int page)
    {
        currentTutorial = page;
        foreach (var (index, section) in tutorialSections.Index()) section.SetActive(index == page);
    }

    void ReturnAvatars()
    {
        borrowedCrowd?.Crowd.SetParent(borrowedCrowd.Value.Home, keepWorldPose: false);
        borrowedCrowd = null;
    }
}
