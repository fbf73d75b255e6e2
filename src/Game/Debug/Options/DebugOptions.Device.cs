using System.Globalization;
using Lumavale.Backend;
using Lumavale.Meta;
using Lumavale.Screens.Level;

namespace Lumavale.Debugging;

// Clocks, and switches of this device. The backend hears of none of them.
public sealed partial class DebugOptions
{
    const string Clock = "Time", Misc = "Misc", SoundKey = "fmodEnabled", MascotContainer = "MascotContainer";

    /// <summary>The offset is stored, and a date beyond the calendar would make the next start fail.</summary>
    const int MostOffset = 10 * 365 * 24;

    const float MascotScale = .4f;

    [Listed(Clock, "Moves the clock of events and lives; stored", Min = -MostOffset, Max = MostOffset)]
    public float TimeOffsetHours { get => PlayFabServerAdapter.FakeTimeHours; set => PlayFabServerAdapter.FakeTimeHours = value; }

    [Listed(Clock, "Minutes beyond the whole hours", Min = -MostOffset, Max = MostOffset, Step = 5)]
    public float TimeOffsetMinutes
    {
        get => MathF.Round((TimeOffsetHours - MathF.Floor(TimeOffsetHours)) * 60, 2, MidpointRounding.AwayFromZero);
        set => TimeOffsetHours = value / 60 + MathF.Floor(TimeOffsetHours);
    }

    [Listed(Clock, "Speed of the game; 0 pauses it", Min = 0, Max = 5, Step = .25)]
    public float TimeScale { get => Time.Scale; set => Time.Scale = value; }

    [Listed(Clock, "The server's time with the offset, in UTC")]
    public string FakeTime => Text(Now);

    [Listed(Misc, "Takes patches from DeltaConfigStaging")]
    public bool UseStagingRemotePatching { get => DeltaConfigService.UseStagingData; set => DeltaConfigService.UseStagingData = value; }

    [Listed("PlayFab", "Yes when the server has locked this version")]
    public string UpdateRequired =>
        !ServerService.Ready ? "Unknown"
        : ServerService.ServerConfig.isVersionLocked ? "Yes"
        : "No";

    [Listed(Misc, "Hides the venue until it is shown again", ClosesConsole = true)]
    public void HideEnvironment() => Service.Get<EnvironmentService>().DeactivateAllEnvironments();

    [Listed(Misc, "Shows Tilda on the hub's task button", ClosesConsole = true)]
    public void ShowMascot()
    {
        var button = Hub.taskButton;
        var container = button.Find(MascotContainer)
            ?? new SceneObject(MascotContainer, button) { LocalScale = new(MascotScale), LocalPosition = new(0, button.Rect!.Area.Top), SiblingIndex = 0 };
        Service.Get<MascotService>().ShowMascot(container);
    }

    [Listed(Misc, ClosesConsole = true)]
    public void HideMascot() => Service.Get<MascotService>().HideMascot();

    [Listed("z) Editor Only", "Changes a preference that the game does not read")]
    public void ToggleFMODEnabled() => Preferences.Set(SoundKey, Preferences.GetInt(SoundKey, 1) == 1 ? 0 : 1);

    static string Text(IFormattable dateOrDuration) => dateOrDuration.ToString("g", CultureInfo.InvariantCulture);
}
