namespace Lumavale.Samples;

/// <summary>
/// Marks a static method that makes up what a panel needs to be looked at alone. It gets the panel just before that is shown as a popup,
/// and may return a task. The method's name is the sample's.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class SampleAttribute(string panelId) : Attribute
{
    public string PanelId => panelId;
}
