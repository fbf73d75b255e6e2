using System.Numerics;

namespace Lumavale.Match3.View;

// Pieces give way to a blast, and to a rocket that passes. Only their pictures do: the board and its views know nothing of it.
public sealed partial class Match3EffectsService
{
    /// <summary>Seconds until a pushed piece is back.</summary>
    const float PushTime = .28f;

    readonly List<Push> pushes = [];

    /// <param name="along">The unit step of something that passes; zero: the push comes from one place.</param>
    /// <param name="amount">How far the nearest pieces go, in cells.</param>
    /// <param name="reach">Pieces that are so far away stand still.</param>
    public void PushPieces(BoardPosition from, BoardPosition along, float amount, float reach)
    {
        if (HasBoard) pushes.Add(new(BoardUI.BoardToLocalPosition(from), BoardUI.BoardToLocalPosition(along), amount, reach, Time.Now));
    }

    /// <summary>The views have placed their pieces by now, and do so anew in each frame.</summary>
    protected override void OnLateUpdate()
    {
        if (pushes.Count == 0) return;
        pushes.RemoveAll(static push => Time.Now > push.Start + 1);
        if (!HasBoard) return;
        var speed = Settings.RowBombSpreadAnimationSpeed;
        foreach (var tile in match3Service.BoardController!.BoardState.AllTiles)
        {
            if (Board.GetTileViewData(tile) is not SceneObject_TileViewData { Falling: false, SceneObject: { } shown } view) continue;
            var offset = Vector2.Zero;
            foreach (var push in pushes) offset += push.At(view.Position, speed);
            // Set, not added: a larger piece is met once for each position that it covers.
            if (offset != default) shown.LocalPosition = view.Position + offset;
        }
    }

    readonly record struct Push(Vector2 From, Vector2 Along, float Amount, float Reach, float Start)
    {
        public Vector2 At(Vector2 place, float speed)
        {
            var away = place - From;
            var passed = Vector2.Dot(away, Along);
            if (passed < 0) return default;
            away -= passed * Along;
            float distance = away.Length(), time = (Time.Now - Start - passed / speed) / PushTime;
            return distance is < .1f || distance > Reach || time is <= 0 or >= 1 ? default : away / distance * Amount * (1 - distance / Reach) * MathF.Sin(MathF.PI * MathF.Sqrt(time));
        }
    }
}
