using Lumavale.Match3;

namespace Lumavale.Screens.Level;

/// <summary>A power-up that the player gets with the additional moves.</summary>
public sealed class UIContinueBoosterIcon : Component
{
    public required UIImage Image { get; set; }

    /// <summary>The text has a placeholder for the amount.</summary>
    public required UILocLabelBase Text { get; set; }

    public void SetBooster(string type, int amount)
    {
        Image.Picture = Match3BoosterService.GetTooltipBoosterIcon(type);
        Text.SetSubstituteStrings(LocSubstring.Number(amount));
    }
}
