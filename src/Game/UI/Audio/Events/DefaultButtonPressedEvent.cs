namespace Lumavale.UI;

/// <summary>A button without a sound of its own was pressed.</summary>
public readonly record struct DefaultButtonPressedEvent;

/// <summary>A button that leads back or out, and has no sound of its own, was pressed.</summary>
public readonly record struct DefaultExitButtonPressedEvent;

/// <summary>The player has turned a switch.</summary>
public readonly record struct DefaultToggledEvent(bool IsOn);
