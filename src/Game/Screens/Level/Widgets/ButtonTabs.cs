namespace Lumavale.Screens.Level;

/// <summary>Turns a row of buttons into tabs: a press switches one on, with its body, and all others off.</summary>
public sealed class ButtonTabs : Component
{
    bool hasBeenSet;

    /// <summary>The first one switches the default tab on at the start. The second one returns to the start whenever the row is enabled.</summary>
    public bool StartToggledOnAwake, StartToggledOnEnable;

    public int DefaultSelected { get; set; }

    [Items]
    public List<ButtonToggleElements> ToggleElements { get; set; } = [];

    /// <summary>The tab that was switched on last.</summary>
    public int SelectedTabIndex { get; private set; }

    public void ButtonEvent_SetButtonAsActive(int buttonIndex)
    {
        foreach (var element in ToggleElements) element.Switch(false);
        SetButtonActive(buttonIndex, true);
    }

    /// <summary>Switches one tab on or off, and leaves the others as they are.</summary>
    public void SetButtonActive(int index, bool active)
    {
        if (ToggleElements.ElementAtOrDefault(index) is not { } element) return;
        hasBeenSet = true;
        if (active) SelectedTabIndex = index;
        element.Switch(active);
    }

    /// <param name="startDisabledOverride">True to have no tab on, now and by default.</param>
    public void SetDefaultButtonActive(bool startDisabledOverride = false)
    {
        StartToggledOnAwake &= !startDisabledOverride;
        foreach (var element in ToggleElements) element.Switch(false);
        SetButtonActive(DefaultSelected, StartToggledOnAwake);
    }

    protected override void OnCreate()
    {
        if (!hasBeenSet) SetDefaultButtonActive();
    }

    protected override void OnEnable()
    {
        if (StartToggledOnEnable) SetDefaultButtonActive();
    }

    /// <summary>One tab. Elements that are null aren't changed.</summary>
    public sealed class ButtonToggleElements
    {
        public SceneObject? Body;
        public ImageToggle? Panel, Icon;
        public TextToggle? Text;

        internal void Switch(bool isOn)
        {
            Panel?.Switch(isOn);
            Icon?.Switch(isOn);
            Text?.Switch(isOn);
            Body?.SetActive(isOn);
        }
    }

    public sealed class ImageToggle
    {
        public required UIImage Image;
        public Picture? OnSprite, OffSprite;
        public Color OnColor = Color.White, OffColor = Color.White;

        internal void Switch(bool isOn)
        {
            if (OnSprite != null && OffSprite != null) Image.Picture = isOn ? OnSprite : OffSprite;
            Image.Tint = isOn ? OnColor : OffColor;
        }
    }

    /// <summary>Changes the text when <see cref="ChangeText"/> is true, otherwise its colour.</summary>
    public sealed class TextToggle
    {
        public required UILocLabelTextMesh Text;
        public bool ChangeText;
        public LocID TextOnString = 0, TextOffString = 0;
        public Color TextOnColor = Color.White, TextOffColor = Color.White;

        internal void Switch(bool isOn)
        {
            if (ChangeText) Text.Set(isOn ? TextOnString : TextOffString);
            else Text.TextColour = isOn ? TextOnColor : TextOffColor;
        }
    }
}
