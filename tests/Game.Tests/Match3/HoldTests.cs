namespace Lumavale.Match3;

/// <summary>Several holders of one tile.</summary>
public class HoldTests : KindTest
{
    public HoldTests()
    {
        Legend['L'] = Placement.Parse("kinds/lock/lock-1");
        Legend['V'] = Make(new Ivy_CellFactory { CellArchetype = new Ivy_CellArchetype { TakesGeneralDamage = true } });
    }

    [Fact]
    public void A_tile_is_free_when_its_last_holder_lets_go_and_a_copy_lets_go_by_itself()
    {
        var original = Create("LVr");
        foreach (var board in new[] { original.Clone(), original })
        {
            var tile = board.Tiles[0, 0]!;
            board.Cells[0, 0, 1]!.Damage(1, board);
            Assert.True(tile is { Invincible: true, CanMatch: false, Frozen: false, GoalCollectable: true }); // only the ivy still holds it
            board.Cells[0, 0, 2]!.Damage(1, board);
            Assert.True(tile is { Invincible: false, CanMatch: true, CanSwap: true });
        }
    }

    [Fact]
    public void A_piece_that_is_claimed_while_its_swap_slides_stays_claimed()
    {
        var board = Create("r g");
        var swap = new TileSwap(board.Tiles[0, 0]!, board.Tiles[1, 0]!);
        swap.TileA.Hold(this, TileHold.Claimed);
        board.TickFalls(swap);
        Assert.Equal((true, false, false), (swap.TileA.Frozen, swap.TileB!.Frozen, swap.IsValid(board)));
    }

    [Fact]
    public void A_disco_ball_leaves_matched_pieces_alone()
    {
        var board = Create("r g r r\nb y * ~");
        var cleared = new List<Tile>();
        board.TileDestroyed += cleared.Add;
        foreach (int x in new[] { 0, 2, 3 }) board.Tiles[x, 0]!.State = TileState.Matched;
        var ball = (Bomb_Tile)board.Tiles[2, 1]!;
        var flyer = board.Tiles[3, 1]!;
        ball.TileArchetype.OnSwapped(ball, flyer, board);
        Assert.DoesNotContain(cleared, tile => tile is StandardColour_Tile { Colour: TileColour.Red });
    }
}
