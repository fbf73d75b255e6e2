namespace Lumavale.Localisation;

public interface ILocalisationService : IService
{
    /// <summary>True when texts can be shown in the player's language.</summary>
    bool LocalisationInitialised { get; }
}
