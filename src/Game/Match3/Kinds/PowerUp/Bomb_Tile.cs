namespace Lumavale.Match3;

/// <summary>A power-up. It explodes once.</summary>
public class Bomb_Tile(BombType bombType, BaseTileArchetype kind, BoardPosition position, int health, LevelTile entry = default)
    : TappableTile(kind, position, health, entry)
{
    public BombType BombType { get; } = bombType;

    /// <summary>True when the pieces that it hits vanish at once, without shrinking first.</summary>
    public bool IsBlast => BombType is BombType.Large or BombType.HorizontalRow or BombType.VerticalRow;

    public bool Exploded { get; set; }

    /// <summary>True when a disco ball has turned a piece into it. The one in the ball's place isn't marked.</summary>
    public bool FromDisco { get; set; }

    /// <summary>Name of the <see cref="SharedDamageContainer"/> that the power-ups of one disco ball share; null for any other.</summary>
    public string? SharedDamageStorageId { get; set; }

    /// <summary>Tells which positions a flyer of this power-up hits when it lands. Flyers aim where they hit most.</summary>
    public DamageProfile? HomingDamageProfile { get; set; }

    /// <summary>Where each flyer of this power-up aims; null before the first one flies.</summary>
    public List<HomingTarget?>? HomingTargets { get; set; }

    /// <summary>True even while a running effect keeps it in place, because that lasts only a moment.</summary>
    public override bool CanFall => !Frozen || Suspended;

    public override int LayoutHash => unchecked(base.LayoutHash * 961 + (int)BombType * 31 + Match3.LayoutHash.Of(Exploded));

    public override (bool IsBonus, string? Name, float Weight) GetAIMoveHeuristic() => BombType switch
    {
        BombType.Homing => (false, nameof(BombType.Homing), 1),
        BombType.Large => (false, nameof(BombType.Large), 6),
        BombType.HorizontalRow => (false, nameof(BombType.HorizontalRow), 4),
        BombType.VerticalRow => (false, nameof(BombType.VerticalRow), 4),
        BombType.DiscoBall => (false, nameof(BombType.DiscoBall), 8),
        _ => default,
    };

    public override void OnBoardCopied(BoardState copy)
    {
        base.OnBoardCopied(copy);
        HomingTargets = HomingTargets?.ConvertAll(target => target == null ? null : OwnTarget(target.Clone(copy)));

        HomingTarget OwnTarget(HomingTarget key) => copy.MarkedHomingPositions.TryGetValue(key, out var marked) ? marked : key;
    }
}
