using Lumavale.Backend;
using Lumavale.Match3;

namespace Lumavale.Meta;

/// <summary>
/// Shows one venue at a time behind the hub. Loading and clearing never overlap. The pictures of a venue are downloaded when it is first needed, and
/// unloaded when it is destroyed. Which decorations stand in a venue follows only from the player's list of completed tasks.
/// </summary>
[DependsOn(typeof(RemoteAssetService), typeof(ServerService), typeof(ITaskService), typeof(DeltaConfigService))]
public sealed partial class EnvironmentService : Component, IServiceAsync, IPreDownloadRemoteAssets, IServicePriority
{
    const string Category = nameof(EnvironmentService);

    static readonly LocID loadErrorTitle = "Error_VenueNotReady", loadErrorMessage = "Error_ContentNotLoaded";

    readonly Dictionary<string, EnvironmentScene> activeEnvironmentScenes = [];
    readonly HashSet<string> patchedTemplates = [];
    readonly MainThreadLock loadEnvironmentLock = new();
    SceneObject? environmentContainer;
    EnvironmentScene? currentEnvironmentScene;
    TaskCompletionSource? waitEnvironmentLoad;
    Task? envLoadTask;
    bool environmentLoadingEnabled = true, cancelEnvironment;

    /// <summary>The camera that still shows a venue after the player has left it; null for none. When the camera is gone, the venue is hidden.</summary>
    Camera? cameraOfLeftVenue;

    /// <summary>Labels at the content server that must be on the device before the game starts.</summary>
    public string[] preDownloadEnvironments { get; set; } = [];
    public string[] preDownloadEnvironmentItems { get; set; } = [];

    public required ReusedBurstParticle itemPlacedSystem { get; set; }

    /// <summary>Particles for each square unit of a picture that was placed.</summary>
    public int placedParticlesDensity { get; set; } = 5;

    /// <summary>The venue that was loaded last; null once it is destroyed.</summary>
    public string? CurrentEnvironmentId { get; private set; }
    public bool EnvironmentLoading { get; private set; }

    /// <summary>Early, so that the venue's pictures are read while the other services start.</summary>
    public int ServicePriority => 1;

    public string FinalLoadingMessage => "Loading Environment...";
    public SceneObject EnvironmentContainer => environmentContainer ?? throw NotInitialised();
    public int EnvironmentSceneCount => cachedEnvironmentData.Count;

    Dictionary<string, CachedEnvironmentData> cachedEnvironmentData => field ??= VenueFolder.All.ToDictionary(folder => folder.Id, Read);

    public Task InitEssentials()
    {
        environmentLoadingEnabled = !Match3TestLevel.IsInTestLevel;
        if (!environmentLoadingEnabled) return Task.CompletedTask;
        environmentContainer = new SceneObject("Environment Container", Object) { Layer = VenueLayer };
        envLoadTask = ShowCurrentWeddingEnvironment(showDecoration: true, hideOtherEnvironments: true);
        return Task.CompletedTask;
    }

    public async Task InitFinal()
    {
        if (envLoadTask == null) return;
        var step = new StartupStepRecorder("Catalogs", "CatalogsEnvironmentLoad");
        await envLoadTask;
        step.SendComplete();
    }

    public Task<IReadOnlyList<string>> GetPreDownloadAssetAddresses() =>
        Task.FromResult<IReadOnlyList<string>>([.. preDownloadEnvironments, .. preDownloadEnvironmentItems]);

    // ---- Questions ----

    public CachedEnvironmentData GetEnvironmentSceneInfo(string environmentId) =>
        cachedEnvironmentData.GetValueOrDefault(environmentId) ?? throw new ArgumentException("Failed to find environment with ID " + environmentId);

    /// <summary>A loaded venue, whether or not it is shown; null when it isn't loaded.</summary>
    public EnvironmentScene? GetActiveEnvironmentScene(string environmentId) => activeEnvironmentScenes.GetValueOrDefault(environmentId);

    public bool EnvironmentIsLoaded(string environmentId) => activeEnvironmentScenes.ContainsKey(environmentId);

    /// <summary>Waits for the end of a load that is under way, also if it fails.</summary>
    public Task WaitEnvironmentLoaded()
    {
        if (!EnvironmentLoading) return Task.CompletedTask;
        waitEnvironmentLoad ??= new();
        return waitEnvironmentLoad.Task;
    }

    // ---- Showing ----

    /// <summary>Shows the venue of the current wedding as the player has left it.</summary>
    /// <param name="showDecoration">False when the player leaves the venue, which then goes together with the present scene.</param>
    /// <param name="hideOtherEnvironments">True to unload the other venues, not only hide them.</param>
    public async Task ShowCurrentWeddingEnvironment(bool showDecoration, bool hideOtherEnvironments)
    {
        if (!environmentLoadingEnabled) return;
        var tasks = Service.Get<ITaskService>();
        var camera = Camera.Main;
        string id = tasks.GetCurrentVisualWeddingEnvironmentID();
        if (hideOtherEnvironments) ClearAllEnvironments(id);
        await ShowEnvironmentAsync(id, forceReload: false, deactivateOtherEnvironments: true, loadSynchronous: false);

        var scene = GetActiveEnvironmentScene(id) ?? throw new InvalidOperationException("Failed to load environment: " + id);
        scene.SetDecorationsActive(showDecoration);
        bool isOngoing = id == tasks.GetCurrentWeddingEnvironmentID(); // false only if the record is beyond the last wedding
        if (showDecoration) scene.Restore(item => !isOngoing || item.IsTaskComplete());
        else cameraOfLeftVenue = camera;
    }

    /// <summary>Shows a venue, and loads it if need be. After a load it has no decorations yet.</summary>
    /// <param name="loadSynchronous">True to throw when the download fails, instead of asking the player to try again.</param>
    public async Task ShowEnvironmentAsync(string environmentId, bool forceReload, bool deactivateOtherEnvironments, bool loadSynchronous)
    {
        if (!environmentLoadingEnabled) return;
        using var turn = await loadEnvironmentLock.Lock("Load new environment");
        cameraOfLeftVenue = null;
        if (deactivateOtherEnvironments)
            foreach (string other in activeEnvironmentScenes.Keys.Where(id => id != environmentId)) DeactivateEnvironment(other);
        if (forceReload) DestroyEnvironment(environmentId, unload: false);
        if (activeEnvironmentScenes.TryGetValue(environmentId, out currentEnvironmentScene)) currentEnvironmentScene.Object.SetActive(true);
        else await LoadAndShow(environmentId, loadSynchronous);
        Service.TryGet<AudioService>()?.UpdateMusicOfPlace(new VenueFolder(environmentId).Music);
    }

    /// <param name="showCharacter">True to load the venue anew.</param>
    public Task ReloadCurrentEnvironemntAsync(bool showCharacter)
    {
        if (CurrentEnvironmentId != null)
            return ShowEnvironmentAsync(CurrentEnvironmentId, forceReload: showCharacter, deactivateOtherEnvironments: true, loadSynchronous: false);
        EngineLog.Error("No environment currently shown");
        return Task.CompletedTask;
    }

    /// <summary>Lets the game run without venues.</summary>
    public void ToggleEnviornmentLoadingEnabled(bool enabled)
    {
        environmentLoadingEnabled = enabled;
        if (enabled) return;
        MainCamera.Background ??= new Color(0, 0, 0); // no venue covers the picture any more
        ClearAllEnvironments();
    }

    /// <summary>Petals and glints over the shape of one picture.</summary>
    public void PlayPlacementPFX(Sprite spriteRenderer)
    {
        foreach (var system in itemPlacedSystem.GetAllParticleSystems()) system.ShapeSprite = spriteRenderer;
        itemPlacedSystem.Object.Scale = spriteRenderer.Object.Scale;
        var bounds = spriteRenderer.Bounds.Transform(spriteRenderer.Object.LocalToWorld);
        itemPlacedSystem.BurstParticlesAtPosition(bounds.Center, (int)(bounds.Width * bounds.Height * placedParticlesDensity));
    }

    // ---- Removing ----

    public void DeactivateEnvironment(string environmentId) => activeEnvironmentScenes.GetValueOrDefault(environmentId)?.Object.SetActive(false);

    public void DeactivateAllEnvironments()
    {
        foreach (var scene in activeEnvironmentScenes.Values) scene.Object.SetActive(false);
    }

    /// <summary>Destroys all loaded venues but the ignored ones. If a venue is being loaded, this happens after that.</summary>
    public void ClearAllEnvironments(params string[]? ignored)
    {
        Clear().Forget(nameof(ClearAllEnvironments));

        async Task Clear()
        {
            using var turn = await loadEnvironmentLock.Lock("Clear environment");
            cancelEnvironment = true; // a load can only be under way here if the game has started again, which frees all locks
            foreach (string id in activeEnvironmentScenes.Keys.Except(ignored ?? []).ToArray()) DestroyEnvironment(id, unload: true);
        }
    }

    /// <param name="unload">True to unload its pictures, too.</param>
    public void DestroyEnvironment(string? environmentId, bool unload)
    {
        if (string.IsNullOrEmpty(environmentId)) return;
        if (activeEnvironmentScenes.Remove(environmentId, out var scene)) scene.Object.Destroy();
        if (CurrentEnvironmentId == environmentId) CurrentEnvironmentId = null;
        if (!unload) return;
        Assets.ReleaseAll<Picture>(new VenueFolder(environmentId).Pictures);
        Task.Run(() =>
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false); // a venue's music has tens of megabytes
            NativeHeap.Trim();
        });
    }

    // ---- Loading ----

    /// <summary>The venue's template, once its pictures are on the device.</summary>
    /// <param name="synchronous">The same as for <see cref="ShowEnvironmentAsync"/>.</param>
    public async Task<EnvironmentScene> GetOrLoadEnvironment(string environmentId, bool synchronous = false)
    {
        var template = TemplateOf(environmentId);
        string label = template.Folder.Pictures;
        if (synchronous) await RemoteCatalog.Download(label);
        else if (!RemoteCatalog.IsHere(label))
            await AsyncCall.TryAllowRetry(() => RemoteCatalog.Download(label), loadErrorTitle, loadErrorMessage, catchAllErrors: true);
        return patchedTemplates.Add(environmentId) ? Service.Get<DeltaConfigService>().ApplyConfig(environmentId, template) : template;
    }

    /// <summary>A new copy of the venue, switched off.</summary>
    public async Task<EnvironmentScene> InstantiateEnvironment(string environmentId, bool synchronous)
    {
        var template = await GetOrLoadEnvironment(environmentId, synchronous);
        var step = new StartupStepRecorder("LoadEnvironment", environmentId);
        var scene = template.Object.Instantiate(EnvironmentContainer, active: false).Get<EnvironmentScene>()!;
        try { await scene.LoadEnvironmentAsync(); }
        catch
        {
            scene.Object.Destroy();
            throw;
        }
        step.SendComplete();
        activeEnvironmentScenes[environmentId] = scene;
        return scene;
    }

    /// <summary>Downloads the pictures of a venue without loading them. The player isn't told of a failure, only the caller.</summary>
    public async Task DownloadEnvironmentDependencies(string environmentId)
    {
        string label = TemplateOf(environmentId).Folder.Pictures;
        if (RemoteCatalog.IsHere(label)) return;
        await RemoteCatalog.Download(label);
        if (!RemoteCatalog.IsHere(label)) throw new InvalidOperationException($"Failed to preload environment {environmentId} ({label})");
        EngineLog.Info($"Environment preloaded! {RemoteCatalog.BytesFetched([label])}");
    }

    protected override void OnUpdate()
    {
        if (cameraOfLeftVenue == null || cameraOfLeftVenue.Exists()) return;
        cameraOfLeftVenue = null;
        DeactivateAllEnvironments();
    }

    protected override void OnDestroy()
    {
        ReleaseRenderedEnvironment();
        ClearAllEnvironments();
    }

    async Task LoadAndShow(string environmentId, bool synchronous)
    {
        EnvironmentLoading = true;
        CurrentEnvironmentId = environmentId;
        cancelEnvironment = false;
        Log.TaskStart(Log.Severity.Trace, Category, "Show environment: " + environmentId);
        try
        {
            ResetCameraPositionImmediate();
            currentEnvironmentScene = await InstantiateEnvironment(environmentId, synchronous);
            if (cancelEnvironment) return;
            currentEnvironmentScene.Object.SetActive(true);
            Log.TaskComplete(Log.Severity.Trace, Category, "Show environment: " + environmentId);
        }
        finally
        {
            if (cancelEnvironment || !EnvironmentIsLoaded(environmentId)) DestroyEnvironment(environmentId, unload: true);
            var waiting = waitEnvironmentLoad;
            EnvironmentLoading = false;
            waitEnvironmentLoad = null;
            waiting?.SetResult();
        }
    }

    EnvironmentScene TemplateOf(string environmentId) =>
        cachedEnvironmentData.GetValueOrDefault(environmentId)?.Template ?? throw new ArgumentException("Unable to find environment " + environmentId);

    static CachedEnvironmentData Read(VenueFolder folder)
    {
        var template = Assets.Load<SceneObject>(folder.Template).Get<EnvironmentScene>()!;
        template.EnvironmentID = folder.Id;
        return new CachedEnvironmentData(template);
    }

    static InvalidOperationException NotInitialised() => new("EnvironmentService has not completed initialisation");
}
