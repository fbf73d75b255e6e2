namespace Lumavale.Events;

/// <summary>How the offer looks in one season: an asset <c>events/offer/looks/SKIN</c>, so that only the one in use is loaded.</summary>
public sealed class OfferLook : Asset
{
    public required Picture Background { get; set; }
    public required Picture Sides { get; set; }

    /// <summary>Colour above the picture on a taller screen.</summary>
    public Color Sky { get; set; }

    /// <summary>Colour below the picture on a taller screen.</summary>
    public Color Clouds { get; set; }

    /// <summary>The stages use them in turn.</summary>
    public required Picture[] Balloons { get; set; }

    public required Picture Button { get; set; }

    public static OfferLook Current => Assets.Load<OfferLook>($"events/offer/looks/{EndlessOfferScriptable.Current?.Theme ?? default}");

    public Picture BalloonOf(int stage) => Balloons[stage % Balloons.Length];
}
