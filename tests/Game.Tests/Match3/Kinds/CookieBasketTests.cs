namespace Lumavale.Match3;

public class CookieBasketTests : KindTest
{
    public CookieBasketTests() => Legend['C'] = Placement.Parse("kinds/cookie-basket/basket");

    [Fact]
    public void Each_hit_gives_one_cookie_and_all_baskets_go_after_the_last()
    {
        Goals = [new CollectTiles_Goal { Targets = [new((BaseTileArchetype)Legend['C'].Factory.Archetype, 3)] }];
        var board = Create("r r g r\nC x x C");
        Swap(board, (2, 0), (3, 0), ". . . g\nC x x C");
        board.Damage((3, 1), 5);
        Settle(board, ". . . g\nC x x C");
        Assert.Equal(1, new BoardController(new(), board, Goals).GoalDistance);
        board.Damage((3, 1), 1);
        Settle(board, ". . . .\n. x x g");
    }

    [Fact]
    public void Without_a_goal_it_stays()
    {
        var board = Create("C r");
        board.Damage((0, 0), 1);
        Settle(board, "C r");
    }
}
