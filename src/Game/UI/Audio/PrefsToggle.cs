namespace Lumavale.UI;

/// <summary>A switch that is stored on this machine. <see cref="ApplyCallback"/> runs after each change.</summary>
public readonly record struct PrefsToggle(string Key, bool DefaultState, Action ApplyCallback)
{
    public bool Value => Preferences.GetInt(Key, DefaultState ? 1 : 0) == 1;

    public void Set(bool value)
    {
        Preferences.Set(Key, value ? 1 : 0);
        ApplyCallback();
    }

    public void Toggle() => Set(!Value);
}
