using System.Reflection;
using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.Samples;
using Lumavale.UI;

namespace Lumavale;

/// <summary>One way in which a panel can look. A panel without a <see cref="SampleAttribute"/> has one sample: itself, as it is.</summary>
public sealed record PanelSample(PanelID Id, MethodInfo? Fill = null, string? Value = null)
{
    static readonly ILookup<string, PanelSample> samplesByPanel = (
        from type in typeof(PanelSample).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        from sample in method.GetCustomAttributes<SampleAttribute>()
        select new PanelSample(sample.PanelId, method, sample.Value)).ToLookup(sample => sample.Id.ToString());

    static UIPanelService Panels => Service.Get<UIPanelService>();

    /// <summary>The samples of all panels. An id that only a sample names is there, too, and fails when it is opened.</summary>
    public static IEnumerable<PanelSample> All =>
        from id in Panels.settings!.PanelTemplates.Select(template => template.panelID.ToString()).Union(samplesByPanel.Select(samples => samples.Key))
        from sample in samplesByPanel[id].DefaultIfEmpty(new(id))
        select sample;

    public string Name => Value ?? Fill?.Name ?? "";

    /// <summary>Finds a sample by "Panel" or "Panel=Name". Where the panel has a sample that takes a text, the name can be any text.</summary>
    public static PanelSample? Find(string what) =>
        what.Split('=') is [var id, var value] && All.FirstOrDefault(sample => sample.Id == id && sample.Value != null) is { } any
            ? any with { Value = value }
            : All.FirstOrDefault(sample => sample.ToString() == what || sample.Id == what);

    /// <summary>Shows the panel, and completes when it has had the time to come to rest.</summary>
    public async Task<UIPanel> Open(Action<string>? onClosed = null)
    {
        var panel = Panels.GetPanel(Id);
        object[] arguments = Value == null ? [panel] : [panel, Value];
        object? filling = Fill?.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        if (filling is Task task) await task;
        panel.ShowPopup(onClosed, clearQueue: true);
        await Wait.Seconds(1.5f);
        return panel;
    }

    public Task Close() => Panels.Hide(Id)!.WaitClosed();

    public override string ToString() => Fill == null ? Id.ToString() : $"{Id}={Name}";
}
