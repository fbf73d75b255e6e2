using Lumavale.Backend;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>Marks the first open tasks in the current venue. There are only a few marks, as more would hide what they point at.</summary>
public sealed class RepairIcons : Component
{
    public required UI_RepairIcon[] Icons { get; set; }

    protected override void OnEnable() => RefreshRepairIcons().Forget(Name);

    internal async Task RefreshRepairIcons()
    {
        var venues = Service.Get<EnvironmentService>();
        await venues.WaitEnvironmentLoaded();
        int wedding = ServerService.User.CurrentWeddingId;
        var venue = Service.Get<TaskService>().GetCurrentWeddingEnvironmentID() is { } id ? venues.GetActiveEnvironmentScene(id) : null;
        var open = venue?.DecorationItems.Where(item => item.IsOpen()).ToArray() ?? [];
        foreach (var (i, icon) in Icons.Index())
        {
            icon.weddingVenueId = wedding;
            icon.Decoration = open.ElementAtOrDefault(i);
            icon.SetActive(icon.ShouldBeActive(wedding));
        }
    }
}
