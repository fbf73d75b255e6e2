namespace Lumavale.Events;

/// <summary>A page of <see cref="PNL_DailyRush"/>.</summary>
public abstract class UI_DailyRush_Tab : Component
{
    /// <summary>What the screen counts down to while this page is open; none: nothing.</summary>
    public abstract DateTime? EndTime { get; }

    protected static DailyRushEventScriptable Rush => DailyRushEventScriptable.Instance;

    /// <summary>Builds the page anew, each time it is opened.</summary>
    public abstract void SetUpTab();
}
