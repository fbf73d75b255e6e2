using Lumavale.Outside.Analytics;
using Lumavale.Services;

namespace Lumavale.Debugging;

/// <summary>Shows the settings with which the outside services were started. Of a key it shows only the end, which is enough to tell two keys apart.</summary>
public sealed class IDTester : Component
{
    const int ShownOfKey = 4;

    public required TextLabel debugUser, adjustId, qonversionId, maxId;

    protected override void OnUpdate()
    {
        var launcher = Service.Get<LaunchAllExternalToolsService>().Launcher;
        debugUser.Text = "Debug User\n" + (launcher.IsDebugUser ? "<color=green>TRUE</color>" : "<color=red>FALSE</color>");
        adjustId.Text = $"{Entry("Adjust App Token", Masked(launcher.AdjustConfig.AppToken))}\n{Entry("Adjust Ad ID", Reporting.Attribution.Id)}";
        qonversionId.Text = Entry("Qonversion Token", Masked(launcher.QonversionConfig.ProjectKey));
        maxId.Text = Entry("MaxSDK SDK Key", Masked(launcher.MaxConfig.SdkKey));
    }

    static string Entry(string title, string? value) => $"<color=green>{title}</color>\n{(value.IsNullOrEmpty() ? "–" : value)}";

    static string Masked(string key) =>
        key == "" ? ""
        : key.Length > 2 * ShownOfKey ? "…" + key[^ShownOfKey..]
        : "…";
}
