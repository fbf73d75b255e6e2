namespace Lumavale.Localisation;

public interface ILocalisationService : IService
{
    /// <summary>Texts can be shown in the player's language.</summary>
    bool LocalisationInitialised { get; }
}
