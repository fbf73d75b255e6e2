using System.Numerics;

namespace Lumavale.Match3;

/// <summary>These methods take single sides, not sets.</summary>
public static class ConnectedDirectionExtensions
{
    public static BoardPosition Step(this ConnectedDirection side) => DirectionUtils.GetDirectionVector(ToDirection(side));

    public static ConnectedDirection Opposite(this ConnectedDirection side) =>
        (ConnectedDirection)(1 << (int)DirectionUtils.OppositeDirection(ToDirection(side)));

    static Direction ToDirection(ConnectedDirection side) => (Direction)BitOperations.Log2((uint)side);
}
