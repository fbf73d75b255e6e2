namespace Lumavale.Screens.Hub;

/// <summary>Somebody says the next line of a dialogue.</summary>
public readonly record struct NarrativeDialogueAppearEvent(string Expression, string CharacterId);
