namespace Lumavale.Services;

/// <summary>Where a rewarded video is offered. The numbers are stored with the player, the names go to analytics.</summary>
public enum AdPlacementId { RV_Debug = 0, RV_ExtraLife = 1, RV_ExtraMoves = 2, RV_EndlessOffer = 3 }
