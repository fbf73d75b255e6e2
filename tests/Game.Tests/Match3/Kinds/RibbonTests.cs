namespace Lumavale.Match3;

public class RibbonTests : KindTest
{
    public RibbonTests()
    {
        // The parameters are the ribbon's number and the bow's health.
        Legend['A'] = Placement.Parse("kinds/ribbon/piece 1/5");
        Legend['W'] = Placement.Parse("kinds/ribbon/piece 1/2");
        Legend['B'] = Placement.Parse("kinds/ribbon/piece 2/5");
    }

    [Fact]
    public void The_weakest_bow_undoes_its_ribbon_around_corners_and_in_rings_but_no_other()
    {
        var board = Create("""
            r  r  g  r  x
            W  x  x  x  A
            A  A  A  B  x
            x  A  A  B  x
            """);
        Swap(board, (2, 0), (3, 0), """
            .  .  .  g  x
            W  x  x  x  A
            A  A  A  B  x
            x  A  A  B  x
            """);
        Assert.Equal(1, board.Tiles[0, 1]!.Health);

        // The copy unravels without touching what the original knows of its neighbours.
        foreach (var played in new[] { board.Clone(), board })
        {
            played.Damage((0, 1), 1);
            Assert.Equal(6, played.AllTiles.Count(tile => tile is Ribbon_Tile { State: TileState.Destroyed }));
        }
    }
}
