namespace Lumavale.Samples;

/// <summary>
/// Marks a static method that prepares what a panel needs to be shown alone. The method gets the panel just before it is shown as a popup, and may
/// return a task. The sample is named after the method. If the method also takes a text, it gets <paramref name="value"/>, which is then the sample's
/// name, and <c>--panel</c> can pass any other text.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class SampleAttribute(string panelId, string? value = null) : Attribute
{
    public string PanelId => panelId;

    public string? Value => value;
}
