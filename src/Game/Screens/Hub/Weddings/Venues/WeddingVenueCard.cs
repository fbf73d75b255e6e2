using Lumavale.Backend;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>A venue in the list: locked, under way, or finished and open for a visit.</summary>
public sealed class WeddingVenueCard : Component
{
    CachedEnvironmentData? scene;

    /// <summary>Objects that are shown only while the venue is locked, under way, or finished.</summary>
    public List<SceneObject> lockedObjects = [], unlockedObjects = [], completeObjects = [];

    public required UILocLabelTextMesh locationTitle;
    public required UILocLabelTextMesh areaNumberLabel;
    public required UISlider locationSlider;
    public required TextLabel locationCompleteLabel;
    public required UIImage locationImage;
    public Color LockedTint { get; set; } = Color.White;

    public void Setup(CachedEnvironmentData env)
    {
        scene = env;
        var tasks = Service.Get<TaskService>();
        bool isComplete = tasks.IsEnvironmentComplete(env.environmentID);
        bool isUnlocked = tasks.IsEnvironmentUnlocked(env.environmentID);
        completeObjects.ForEach(item => item.SetActive(isComplete));
        unlockedObjects.ForEach(item => item.SetActive(isUnlocked && !isComplete));
        lockedObjects.ForEach(item => item.SetActive(!isUnlocked));

        locationTitle.Set(env.environmentName);
        areaNumberLabel.SetSubstituteStrings(LocSubstring.Number(tasks.GetEnvironmentIndex(env.environmentID) + 1));
        locationImage.Picture = isComplete ? env.environmentCompleteIcon : env.environmentIncompleteIcon;
        locationImage.Tint = isUnlocked ? Color.White : LockedTint;
        // The bar is seen only on the venue under way, and the record counts its tasks.
        int doneCount = ServerService.User.CoreData.CompletedTasks.Count;
        int total = env.tasks.Length;
        locationCompleteLabel.Text = $"{doneCount}/{total}";
        locationSlider.Value = (float)doneCount / total;
    }

    public async Task UI_ViewWedding()
    {
        if (scene == null) return;
        var venues = Service.Get<EnvironmentService>();
        try
        {
            Picture.ShrinkUnused(forSeconds: 5); // elsewhere this happens behind a wipe, but a visit has none
            venues.ClearAllEnvironments();
            var showing = venues.ShowEnvironmentAsync(scene.environmentID, forceReload: true, deactivateOtherEnvironments: true, loadSynchronous: false);
            await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, showing);
            FSM_HubWorld.StorePanels();
            FSM_HubWorld.WeddingViewEnvironmentID = scene.environmentID;
            FSM_HubWorld.FSM.ChangeState(HubStates.WeddingView);
        }
        catch (Exception error)
        {
            await venues.ShowCurrentWeddingEnvironment(showDecoration: true, hideOtherEnvironments: true);
            await FSM_HubWorld.TellFailure(error, "Visiting " + scene.environmentID);
        }
    }
}
