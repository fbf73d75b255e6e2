using Lumavale.Match3;

namespace Lumavale.Screens.Level;

/// <summary>A power-up that comes with a continue.</summary>
public sealed class UIContinueBoosterIcon : Component
{
    public required UIImage Image { get; set; }

    /// <summary>Has a place for the amount.</summary>
    public required UILocLabelBase Text { get; set; }

    public void SetBooster(string type, int amount)
    {
        Image.Picture = Match3BoosterService.GetTooltipBoosterIcon(type);
        Text.SetSubstituteStrings(LocSubstring.Number(amount));
    }
}
