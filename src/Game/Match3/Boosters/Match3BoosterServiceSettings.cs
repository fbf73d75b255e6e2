namespace Lumavale.Match3;

/// <summary>The pictures of all boosters in tooltips and on gifts.</summary>
public sealed class Match3BoosterServiceSettings : Asset
{
    public Dictionary<string, Picture> TooltipBoosterIcons { get; set; } = [];

    public Dictionary<string, Picture> GiftPanelBoosterIcons { get; set; } = [];
}
