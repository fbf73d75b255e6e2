namespace Lumavale.UI;

/// <summary>A button was pressed that has no sound of its own.</summary>
public readonly record struct DefaultButtonPressedEvent;

/// <summary>The same for a button that leads back or out.</summary>
public readonly record struct DefaultExitButtonPressedEvent;

/// <summary>The player has turned a switch.</summary>
public readonly record struct DefaultToggledEvent(bool IsOn);
