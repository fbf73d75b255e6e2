namespace Lumavale.Screens.Hub;

/// <summary>
/// The loading bar of the first scene, with texts that take turns. It shows how many services have started, and is part of the scene because no panel
/// can be shown yet.
/// </summary>
public sealed class PNL_Loading : Component
{
    const float LeastShown = .1f, SmoothingSeconds = .1f;

    public required UISlider loadingBar;
    public required UILocLabelTextMesh LoadingText { get; set; }
    public required LocID[] loadingScreenLocIDs;
    public float loadTextChangeTime = 2;

    int currentLoadingID = -1;
    float currentLoadingTime;

    protected override void OnUpdate()
    {
        if (GameFrameworkBootstrapper.FrameworkInitialised)
        {
            Object.SetActive(false);
            EventManager.Fire(this, new GameLoadingPanelCloseEvent());
            return;
        }
        // Before the services are known, the share is 0 of 0.
        float loaded = float.IsFinite(ServiceProvider.PercentServicesLoaded) ? ServiceProvider.PercentServicesLoaded : 0;
        loadingBar.Value = Math.Max(LeastShown, float.Lerp(loaded, loadingBar.Value, MathF.Exp(-Time.Delta / SmoothingSeconds)));

        currentLoadingTime += Time.Delta;
        if (loadingScreenLocIDs.Length == 0 || (currentLoadingID >= 0 && currentLoadingTime <= loadTextChangeTime)) return;
        currentLoadingTime = 0;
        currentLoadingID++;
        LoadingText.Set(loadingScreenLocIDs[currentLoadingID % loadingScreenLocIDs.Length]);
    }
}
