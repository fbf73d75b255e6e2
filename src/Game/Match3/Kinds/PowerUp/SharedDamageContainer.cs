namespace Lumavale.Match3;

/// <summary>The positions and tiles that the power-ups of one combination have hit already. None of them is hit again.</summary>
public sealed class SharedDamageContainer : IStateCustomData
{
    public HashSet<BoardPosition> HitTiles { get; private init; } = [];

    public HashSet<uint> HitAOEOneDamageTileIds { get; private init; } = [];

    public IStateCustomData Clone() => new SharedDamageContainer { HitTiles = [.. HitTiles], HitAOEOneDamageTileIds = [.. HitAOEOneDamageTileIds] };
}
