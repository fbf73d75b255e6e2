using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// Frames the board for the main camera, moves on with it from section to section, and shakes it. Cells are equally large in all levels without
/// sections: so large that the largest board fits the screen, with some room for the interface.
/// </summary>
[DependsOn(typeof(Match3Service), typeof(UIPanelService))]
public sealed class Match3CameraService : Component, IServiceStandard
{
    Match3Service match3Service = null!;
    UIPanelService panelService = null!;
    Vector2 framedScreen;

    /// <summary>Changes when a pan begins or the board goes. A pan that finds another number than its own ends.</summary>
    int latestPan;

    float currentShakeTrauma;
    bool cameraShakeEnabled;

    /// <summary>Room around the largest view of a board, in cells.</summary>
    public Vector2 BoardPadding { get; set; } = new(.25f, 3);

    /// <summary>Replaces the padding and both offsets while the interface stands beside the board. Null when wide windows are framed like others.</summary>
    public Vector2? WideBoardPadding { get; set; }

    /// <summary>Factor for the height that is shown in levels with sections, because a section is higher than any other board.</summary>
    public float SectionDistance { get; set; } = 1;

    /// <summary>How far the board stands from the middle of the screen, in cells.</summary>
    public float CameraXOffset { get; set; }

    /// <inheritdoc cref="CameraXOffset"/>
    public float CameraYOffset { get; set; } = -.4f;

    /// <summary>The level's screen, which is made ready when the game starts.</summary>
    public PanelID match3PanelID { get; set; }

    // The strongest shake, in degrees and cells; how often it changes direction, and how fast it dies away, both per second.

    public float maxAngularShake { get; set; }

    public float angularShakeFrequency { get; set; }

    public float maxTranslationalShake { get; set; }

    public float translationalShakeFrequency { get; set; }

    public float shakeTraumaReduceRate { get; set; }

    /// <summary>The part of the screen that the cells of the present section cover, in pixels from the screen's lower left.</summary>
    public Box ActiveSectionBounds { get; private set; }

    /// <summary>Size of the largest part of a board that is ever shown, in cells.</summary>
    public BoardSize MaxBoardViewSize => match3Service.settings.MaxBoardViewSize;

    BoardController Board => match3Service.BoardController ?? throw new InvalidOperationException("No match-3 level currently playing");

    bool IsFramedWide => WideBoardPadding != null && WhenWide.IsWide;

    AnimationSettings Settings => match3Service.ViewLibrary.AnimationSettings;

    static Camera MainCamera => Camera.Main ?? throw new InvalidOperationException("Service has not been initialised");

    public void InitEssentials()
    {
        EventManager.Listen<LevelBoardCreatedEvent>(UpdateCameraPositionAndZoom);
        EventManager.Listen<LevelBoardDestroyedEvent>(() =>
        {
            latestPan++;
            DisableCameraShake();
        });
    }

    public void InitFinal()
    {
        if (match3PanelID != PanelID.None) panelService.GetPanel(match3PanelID);
    }

    /// <summary>Shakes the board, from 0 (not at all) to 1. Shakes that come together add up to 1 at most.</summary>
    public void ShakeCamera(float amount) => currentShakeTrauma = Math.Clamp(currentShakeTrauma + amount, 0, 1);

    /// <summary>Frames a new board.</summary>
    public void UpdateCameraPositionAndZoom()
    {
        cameraShakeEnabled = true;
        Frame();
        Board.OnSectionComplete += () => PanToNextSection().Forget("A pan to the next section");
    }

    protected override void OnUpdate()
    {
        // Before the service has started there is no match-3 service either.
        if (match3Service is not { BoardController: not null } || Camera.Main == null) return;
        // Shakes are off during a pan, which moves the camera itself.
        if (Display.Size != framedScreen && cameraShakeEnabled) Frame();
        if (cameraShakeEnabled) UpdateCameraShake();
    }

    void Frame()
    {
        var padding = IsFramedWide ? WideBoardPadding!.Value : BoardPadding;
        var camera = MainCamera;
        var board = new Vector2(MaxBoardViewSize.Width, MaxBoardViewSize.Height) + padding;
        framedScreen = Display.Size;
        camera.Object.Position = GetActiveSectionCameraPos();
        if (Board.Level.Sections.Length > 1) board.Y *= SectionDistance;
        camera.Size = Math.Max(board.Y, board.X * framedScreen.Y / framedScreen.X) / 2;
        UpdateActiveSectionBounds(camera);
    }

    /// <summary>The camera's place: the middle of the cells that can hold tiles, moved by the offsets.</summary>
    Vector2 GetActiveSectionCameraPos() =>
        CoverActiveSection(cell => cell.CellArchetype.AllowTiles).Center - (IsFramedWide ? default : new Vector2(CameraXOffset, CameraYOffset));

    void UpdateActiveSectionBounds(Camera camera)
    {
        var cells = CoverActiveSection(_ => true);
        ActiveSectionBounds = Box.Between(camera.ToScreen(cells.Min), camera.ToScreen(cells.Max));
    }

    /// <summary>Returns the box around the cells that count, in the coordinates of the board container, which rests at the origin of the world.</summary>
    Box CoverActiveSection(Predicate<Cell> counts)
    {
        Box? covered = null;
        foreach (var cell in Board.BoardState.CellsInPlay)
        {
            if (!counts(cell)) continue;
            var square = new Box(BoardUI.BoardToLocalPosition(cell.BoardPosition) - new Vector2(.5f), Vector2.One);
            covered = covered?.Union(square) ?? square;
        }
        return covered ?? default;
    }

    async Task PanToNextSection()
    {
        DisableCameraShake();
        latestPan++;
        int pan = latestPan;
        var camera = MainCamera;
        var target = GetActiveSectionCameraPos();
        var start = camera.Object.Position;
        // The bounds are already those after the pan.
        camera.Object.Position = target;
        UpdateActiveSectionBounds(camera);
        camera.Object.Position = start;

        await Wait.Seconds(Settings.PanToNextSectionDelay);
        if (pan != latestPan) return;
        var move = camera.Object.MoveTo(target, Settings.PanToNextSectionTime);
        while (move.IsActive)
        {
            await Wait.NextFrame();
            if (pan == latestPan) continue;
            // The board has gone, and the camera belongs to whatever comes now.
            move.Kill();
            return;
        }
        cameraShakeEnabled = true;
    }

    void UpdateCameraShake()
    {
        if (currentShakeTrauma == 0) return;
        currentShakeTrauma = Math.Max(0, currentShakeTrauma - Time.Delta * shakeTraumaReduceRate);
        float strength = MathF.Pow(currentShakeTrauma, 3);
        SetShakeCameraOffset(
            strength * maxTranslationalShake * new Vector2(Swing(translationalShakeFrequency, 1000), Swing(translationalShakeFrequency, 2000)),
            strength * maxAngularShake * Swing(angularShakeFrequency, 0));

        static float Swing(float frequency, float row) => 2 * Noise.Perlin(Time.Now * frequency, row) - 1;
    }

    /// <summary>Moves the board, not the camera, so that the interface stays where it is.</summary>
    void SetShakeCameraOffset(Vector2 place, float degrees)
    {
        match3Service.Object.Position = place;
        match3Service.Object.Rotation = -degrees;
    }

    void DisableCameraShake()
    {
        currentShakeTrauma = 0;
        cameraShakeEnabled = false;
        SetShakeCameraOffset(default, 0);
    }
}
