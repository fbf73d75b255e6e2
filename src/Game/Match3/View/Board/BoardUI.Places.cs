using System.Numerics;

namespace Lumavale.Match3.View;

// Places the pieces' pictures. They lean towards a finger, and give way to a blast or to a rocket that passes. Only the pictures move; the positions of
// pieces and views stay as they are.
public sealed partial class BoardUI
{
    /// <summary>Seconds until a pushed piece is back.</summary>
    const float PushTime = .28f;

    /// <summary>Seconds for which a push is kept. By then a rocket has crossed the board.</summary>
    const float PushLifetime = 1;

    readonly List<Push> pushes = [];

    /// <param name="along">The unit step of something that passes; zero when the push comes from one place.</param>
    /// <param name="amount">How far the nearest pieces go, in cells.</param>
    /// <param name="reach">Distance in cells from which on pieces stand still.</param>
    public void PushPieces(BoardPosition from, BoardPosition along, float amount, float reach) =>
        pushes.Add(new(BoardToLocalPosition(from), BoardToLocalPosition(along), amount, reach, Time.Now));

    /// <summary>
    /// Shows a piece where its view is, moved by everything that displaces its picture for a moment. Whatever else displaces pictures belongs in this sum.
    /// </summary>
    public void Place(Tile tile, TweenTransform_TileViewData view)
    {
        view.Offset = (tile == leaningTile ? lean : default) + PushAt(view.Position);
        view.Show();
    }

    Vector2 PushAt(Vector2 place)
    {
        if (pushes.Count == 0) return default;
        var offset = Vector2.Zero;
        float cellsPerSecond = ViewLibrary.AnimationSettings.RowBombSpreadAnimationSpeed;
        foreach (var push in pushes) offset += push.At(place, cellsPerSecond);
        return offset;
    }

    readonly record struct Push(Vector2 From, Vector2 Along, float Amount, float Reach, double Start)
    {
        public Vector2 At(Vector2 place, float cellsPerSecond)
        {
            var away = place - From;
            float passed = Vector2.Dot(away, Along);
            if (passed < 0) return default;
            away -= passed * Along;
            float distance = away.Length();
            float share = ((float)(Time.Now - Start) - passed / cellsPerSecond) / PushTime;
            if (distance > Reach || share is <= 0 or >= 1) return default;
            // Near the middle the push becomes smaller, so that a piece that falls through it does not jump to the other side.
            return away / Math.Max(distance, 1) * Amount * (1 - distance / Reach) * MathF.Sin(MathF.PI * MathF.Sqrt(share));
        }
    }
}
