using System.Numerics;
using Lumavale.Engine;

namespace Lumavale;

/// <summary>A field of pieces to play with: neighbours of one colour burst when one of them is touched, and others fall.</summary>
public sealed class PieceField : Component
{
    const float CellsPerSecond = 11;

    static readonly string[] colors = ["red", "blue", "green", "yellow", "pink", "purple", "orange"];

    FieldPiece?[,] pieces = new FieldPiece?[0, 0];
    bool isBusy;

    public int Columns { get; set; } = 7;

    public int Rows { get; set; } = 6;

    public int Colors { get; set; } = 5;

    protected override void OnStart()
    {
        pieces = new FieldPiece?[Columns, Rows];
        DrawFloor();
        Fill();
    }

    /// <summary>Every piece leaves, and others come.</summary>
    public void Shuffle()
    {
        if (!isBusy) Burst([.. pieces.OfType<FieldPiece>()], .012f).Forget();
    }

    // ---- Floor and frame ----

    void DrawFloor()
    {
        var floor = new SceneObject("Floor", Object) { LocalPosition = new Vector2(-Columns, -Rows) / 2 }.Add<TileMap>();
        floor.Order = -2;
        for (int x = 0; x < Columns; x++)
            for (int y = 0; y < Rows; y++) floor.Set(x, y, Assets.Load<Picture>((x + y) % 2 == 0 ? "board/floor-dark" : "board/floor-light"));

        // The frame's pieces lie on the corners where four cells meet.
        var frame = new SceneObject("Frame", Object) { LocalPosition = new Vector2(-Columns - 1, -Rows - 1) / 2 }.Add<TileMap>();
        frame.Order = -1;
        for (int x = 0; x <= Columns; x++)
            for (int y = 0; y <= Rows; y++)
            {
                int sum = (Has(x - 1, y) ? 1 : 0) + (Has(x, y) ? 2 : 0) + (Has(x - 1, y - 1) ? 4 : 0) + (Has(x, y - 1) ? 8 : 0);
                if (sum != 15) frame.Set(x, y, Assets.Load<Picture>($"board/frame-{sum}"));
            }

        // Falling pieces come out from behind the upper edge.
        new SceneObject("Window", Object).Add<SpriteMask>().Size = new Vector2(Columns, Rows);
    }

    bool Has(int x, int y) => x >= 0 && y >= 0 && x < Columns && y < Rows;

    // ---- Pieces ----

    Vector2 PlaceOf(int x, int y) => new(x - (Columns - 1) / 2f, y - (Rows - 1) / 2f);

    /// <summary>What hangs in the air falls; what is missing follows from above.</summary>
    void Fill()
    {
        for (int x = 0; x < Columns; x++)
        {
            int next = 0;
            for (int y = 0; y < Rows; y++)
            {
                if (pieces[x, y] is not { } piece) continue;
                if (next != y) Drop(piece, x, next, y - next);
                next++;
            }
            for (int above = Rows; next < Rows; next++, above++) Drop(Make(x, above), x, next, above - next);
        }
    }

    FieldPiece Make(int x, int y)
    {
        int color = Chance.Range(0, Colors);
        var piece = new SceneObject("Piece", Object) { LocalPosition = PlaceOf(x, y) }.Add<FieldPiece>();
        (piece.Field, piece.Color) = (this, color);
        var sprite = piece.Object.Add<Sprite>();
        (sprite.Picture, sprite.StopsPointers, sprite.Masking) = (Assets.Load<Picture>($"pieces/piece-{colors[color]}"), true, Masking.VisibleInside);
        return piece;
    }

    void Drop(FieldPiece piece, int x, int y, int height)
    {
        if (Has(piece.X, piece.Y) && pieces[piece.X, piece.Y] == piece) pieces[piece.X, piece.Y] = null;
        (piece.X, piece.Y) = (x, y);
        pieces[x, y] = piece;
        float seconds = .12f + height / CellsPerSecond;
        piece.Object.LocalMoveYTo(PlaceOf(x, y).Y, seconds).Eased(Ease.InQuad).After(x * .02f)
            .OnComplete(() => piece.Object.PunchScale(.28f, new Vector2(.12f, -.14f), 5));
    }

    internal void Touch(FieldPiece piece)
    {
        if (isBusy) return;
        var group = new List<FieldPiece> { piece };
        for (int i = 0; i < group.Count; i++)
            foreach (var (dx, dy) in new[] { (1, 0), (-1, 0), (0, 1), (0, -1) })
                if (Has(group[i].X + dx, group[i].Y + dy) && pieces[group[i].X + dx, group[i].Y + dy] is { } other && other.Color == piece.Color && !group.Contains(other)) group.Add(other);
        if (group.Count > 1) Burst(group).Forget();
        else piece.Object.PunchRotation(.35f, 12, 8);
    }

    async Task Burst(List<FieldPiece> group, float pause = .04f)
    {
        isBusy = true;
        try
        {
            for (int i = 0; i < group.Count; i++)
            {
                var piece = group[i];
                Sounds.Play("event:/board/match", ("Step", i));
                var effect = Assets.Load<SceneObject>($"effects/match-{colors[piece.Color]}").Instantiate(Object);
                effect.LocalPosition = piece.Object.LocalPosition;
                effect.Get<ParticleSystem>()!.OnStopped.Add(effect.Destroy);
                pieces[piece.X, piece.Y] = null;
                piece.Object.Destroy();
                await Wait.Seconds(pause);
            }
            await Wait.Seconds(.1f);
            Fill();
        }
        finally { isBusy = false; }
    }
}

/// <summary>A piece of the field, which hears when it is touched.</summary>
public sealed class FieldPiece : Component, IPointerClick
{
    internal PieceField Field = null!;
    internal int Color, X = -1, Y = -1;

    public void OnPointerClick(PointerEvent pointer) => Field.Touch(this);
}
