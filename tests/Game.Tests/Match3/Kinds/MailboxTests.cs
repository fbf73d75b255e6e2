namespace Lumavale.Match3;

public class MailboxTests : KindTest
{
    readonly Mailbox_TileArchetype kind;

    public MailboxTests()
    {
        Legend['M'] = Placement.Parse("kinds/mailbox/mailbox");
        kind = (Mailbox_TileArchetype)Legend['M'].Factory.Archetype;
    }

    [Fact]
    public void Each_hit_sends_one_invitation_as_long_as_a_goal_needs_some()
    {
        var board = CreateWithGoal("r r g r\nM x x M", 3);
        Swap(board, (2, 0), (3, 0), ". . . g\nM x x M");
        Assert.Equal(2, Mailbox_TileArchetype.GetTotalInvitesRemaining(board));
        for (int hit = 0; hit < 3; hit++) board.Damage((0, 1), 3);
        Settle(board, ". . . g\nM x x M");
        Assert.Equal((0, false), (Mailbox_TileArchetype.GetTotalInvitesRemaining(board), Mailbox_TileArchetype.CanTarget(board.Tiles[0, 1]!, board)));
    }

    [Theory]
    [InlineData("M g M", 10, 18)]
    [InlineData("M M M", 2, 2)]
    public void Many_invitations_from_few_mailboxes_are_far_from_the_goal(string picture, int invitations, int distance)
    {
        var board = CreateWithGoal(picture, invitations);
        Assert.Equal(distance, new BoardController(new(), board, Goals).GoalDistance);
        Assert.Equal(TilePriority.PRIORITY_HIGH - invitations, GetPriority(board));
    }

    [Fact]
    public void Without_a_goal_it_is_no_target()
    {
        var board = Create("M r M");
        Assert.Equal((0, 0, 0), (kind.GetGoalDistanceGlobal(board, null, true), Mailbox_TileArchetype.GetTotalInvitesRemaining(board), GetPriority(board)));
    }

    BoardState CreateWithGoal(string picture, int invitations)
    {
        Goals = [new CollectTiles_Goal { Targets = [new(kind, invitations)] }];
        return Create(picture);
    }

    int GetPriority(BoardState board)
    {
        var positions = new List<GoalDestroyInfo>();
        kind.GetGoalDestroyPositions(board.Tiles[0, 0]!, board, positions);
        return positions[0].Priority / TilePriority.PRIORITY_HIGH; // undoes the factor of GetGoalDestroyPositions
    }
}
