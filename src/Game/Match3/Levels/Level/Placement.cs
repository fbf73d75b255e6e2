namespace Lumavale.Match3;

/// <summary>Something that an author places on a board: a factory with its parameters, or with a preset.</summary>
public readonly record struct Placement(BaseFactory Factory, string? Parameters, Match3ObstaclePreset? Preset)
{
    /// <summary>Reads the key of a factory and its parameters ("kinds/box/coloured Red/2"), or the key of a preset.</summary>
    public static Placement Parse(string text)
    {
        int blank = text.IndexOf(' ');
        string key = blank > 0 ? text[..blank] : text;
        string? parameters = blank > 0 ? text[blank..].Trim() : null;
        return Assets.Load<Asset>(key) switch
        {
            BaseFactory factory => new(factory, parameters, null),
            Match3ObstaclePreset { RelatedFactory: { } factory } preset => new(factory, null, preset),
            var other => throw new FormatException($"{other} makes no tile and no cell"),
        };
    }
}
