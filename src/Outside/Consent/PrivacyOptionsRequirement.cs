namespace Lumavale.Outside.Consent;

public enum PrivacyOptionsRequirement { Unknown, NotRequired, Required }
