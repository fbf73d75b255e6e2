namespace Lumavale.Match3;

/// <summary>The keys of the tile factories.</summary>
public static class FactoryKeys
{
    public static string Parse(string key) => Assets.Has<TileFactory>(key) ? key : throw new UnknownNameException($"There is no tile factory \"{key}\"", key, Assets.Keys<TileFactory>(""));
}
