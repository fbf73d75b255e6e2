namespace Lumavale.Localisation;

/// <summary>The role of a label on its screen. Each language can have its own font for each role.</summary>
public enum LocalisationTextDisplayStyleTypes
{
    Default,
    Header1, Header2, Header3, Header4, Header5, Header6, Header7, Header8, Header9, Header10,
    Body,
    Header11, Header12, Header13, Header14, Header15, Header16, Header17, Header18, Header19, Header20,
}
