namespace Lumavale.Outside.Consent;

public sealed record ConsentError(int Code, string Message);
