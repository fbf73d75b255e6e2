/*
 * Checks when and where jelly grows: by one piece after a move in which none was destroyed, and
 * into plain pieces that no goal needs. The matches are made away from the jelly, so that they
 * pass a move without hitting it.
 */
namespace Lumavale.Match3;

public class JellyTests : KindTest
{
    public JellyTests()
    {
        Legend['J'] = Placement.Parse("kinds/jelly/jelly");
        Legend['L'] = Placement.Parse("kinds/lock/lock-1");
    }

    [Fact]
    public void One_grows_after_each_move_that_ate_none()
    {
        var board = Create("""
            J  g  x  r  r  g  r
            y  b  x  x  x  x  x
            """);
        MatchFarAway(2);
        // Eating one of the two jellies leaves one and stops growth for the next move. The move
        // after that grows one again.
        board.Damage((0, 0), 1);
        MatchFarAway(1);
        MatchFarAway(2);

        void MatchFarAway(int jelliesAfter)
        {
            // Each match empties these columns, so r r g r is laid out anew. Swapping the last two
            // then lines up three reds.
            for (int x = 3; x < 7; x++) board.PlaceTile(TestBoard.CreateTile(x == 5 ? 'g' : 'r', (x, 0), board));
            new BoardController(new() { TurnCount = 99 }, board, Goals).SwapTiles(new(board.Tiles[5, 0]!, board.Tiles[6, 0]!));
            Assert.True(board.TickUntilRest(false, 100));
            Assert.Equal(jelliesAfter, board.AllTiles.Count(tile => tile.TileArchetype is Jelly_TileArchetype));
        }
    }

    /// <summary>Left of the jelly stands what a goal needs, below it a power-up, above it a locked piece.</summary>
    [Fact]
    public void It_grows_into_plain_pieces_only()
    {
        Goals = [new CollectColourTiles_Goal { Targets = [new(TileColour.Blue, 9)] }];
        Swap(Create("""
            x  Lr x  r  r  g  r
            b  J  g  x  x  x  x
            x  @  x  x  x  x  x
            """), (5, 0), (6, 0), """
            x  Lr x  .  .  .  g
            b  J  J  x  x  x  x
            x  @  x  x  x  x  x
            """);
    }
}
