namespace Lumavale.Samples;

/// <summary>
/// Marks a static method that makes up what a panel needs to be looked at alone. It gets the panel just before that is shown as a popup,
/// and may return a task. The method's name is the sample's; or, if the method also takes a text, the <paramref name="value"/> that it gets, and
/// <c>--panel</c> then shows any other as well.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class SampleAttribute(string panelId, string? value = null) : Attribute
{
    public string PanelId => panelId;

    public string? Value => value;
}
