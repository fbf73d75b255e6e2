namespace Lumavale.Outside.Consent;

/// <summary>What the player allows; <c>default</c> is nothing.</summary>
public readonly record struct ConsentChoice(bool Statistics, bool PersonalAdverts);
