using System.Numerics;

namespace Lumavale.Meta;

// Moves the camera closer to a part of the venue, and takes pictures of venues.
public sealed partial class EnvironmentService
{
    const string VenueLayer = "Venue";

    Vector2 cameraStartPos;
    float cameraStartZoom;
    Tween cameraTween;
    string? previousRenderEnvironmentId;
    PictureTarget? previousRenderEnvironment;

    /// <summary>Seconds of a camera's move.</summary>
    public float cameraFocusTime { get; set; } = 1;

    /// <summary>The layers that <see cref="RenderEnvironment"/> draws.</summary>
    public List<string> screenshotLayers { get; set; } = [VenueLayer];

    /// <summary>True from the start of a camera's move until it is back. The venue doesn't follow the camera meanwhile.</summary>
    public bool CameraCustomFocus
    {
        get;
        private set
        {
            field = value;
            if (currentEnvironmentScene.Exists()) currentEnvironmentScene.Get<ScaleFillScreen>()!.Enabled = !value;
        }
    }

    /// <summary>The main camera of the present scene.</summary>
    public Camera MainCamera => environmentContainer != null && Camera.Main is { } camera ? camera : throw NotInitialised();

    /// <summary>Moves the camera as near to the point as the venue's edges allow.</summary>
    /// <param name="zoom">Half the height of the camera's view after the move.</param>
    public async Task FocusCamera(Vector2 targetPosition, float zoom)
    {
        var camera = MainCamera;
        cameraTween.Kill();
        if (!CameraCustomFocus)
        {
            cameraStartPos = camera.Object.Position;
            cameraStartZoom = camera.Size;
            CameraCustomFocus = true;
        }
        if (currentEnvironmentScene.Exists())
        {
            var bounds = BoundsOf(currentEnvironmentScene);
            var half = camera.View.Size / 2 * (zoom / camera.Size);
            targetPosition += Vector2.Max(bounds.Min - (targetPosition - half), default) - Vector2.Max(targetPosition + half - bounds.Max, default);
        }
        cameraTween = Tweens.Sequence()
            .Insert(0, camera.Object.MoveTo(targetPosition, cameraFocusTime))
            .Insert(0, Tweens.To(() => camera.Size, size => camera.Size = size, zoom, cameraFocusTime));
        await cameraTween;
    }

    public void ResetCameraPosition(bool immediate)
    {
        if (CameraCustomFocus) GoBack().Forget(nameof(ResetCameraPosition));

        async Task GoBack()
        {
            if (immediate) cameraTween.Kill();
            else await FocusCamera(cameraStartPos, cameraStartZoom);
            if (cameraTween.IsActive) return; // another move has taken over
            ResetCameraPositionImmediate();
            CameraCustomFocus = false;
        }
    }

    /// <summary>Only puts the camera back: a move under way goes on, and <see cref="CameraCustomFocus"/> stays true.</summary>
    public void ResetCameraPositionImmediate()
    {
        if (!CameraCustomFocus) return;
        MainCamera.Object.Position = cameraStartPos;
        MainCamera.Size = cameraStartZoom;
    }

    /// <summary>Takes a picture of a venue, a quarter as wide and high as the screen. It lives until the next one is taken. Afterwards no venue is loaded.</summary>
    public async Task<Picture> RenderEnvironment(string environmentId)
    {
        if (previousRenderEnvironmentId == environmentId && previousRenderEnvironment != null) return previousRenderEnvironment.Picture;
        ReleaseRenderedEnvironment();
        await ShowEnvironmentAsync(environmentId, forceReload: false, deactivateOtherEnvironments: true, loadSynchronous: false);

        var camera = new SceneObject("Render Environment Cam") { ActiveSelf = false, Position = MainCamera.Object.Position }.Add<Camera>();
        camera.Size = MainCamera.Size;
        camera.Layers = screenshotLayers;
        previousRenderEnvironmentId = environmentId;
        previousRenderEnvironment = new PictureTarget((int)Display.Size.X / 4, (int)Display.Size.Y / 4);
        previousRenderEnvironment.Picture.Name = "Environment Render - " + environmentId;
        camera.DrawTo(previousRenderEnvironment);
        camera.Object.Destroy();
        ClearAllEnvironments();
        return previousRenderEnvironment.Picture;
    }

    public void ReleaseRenderedEnvironment()
    {
        previousRenderEnvironment?.Dispose();
        previousRenderEnvironmentId = null;
        previousRenderEnvironment = null;
    }

    /// <summary>The area that the camera may show. It always includes the origin.</summary>
    static Box BoundsOf(EnvironmentScene scene) => scene.CustomBounds is { } rect
        ? default(Box).Union(rect.Area.Transform(rect.Object.LocalToWorld))
        : scene.Object.GetAllBelow<Sprite>().Aggregate(default(Box), (box, sprite) => box.Union(sprite.Bounds.Transform(sprite.Object.LocalToWorld)));
}
