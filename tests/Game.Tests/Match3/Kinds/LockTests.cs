namespace Lumavale.Match3;

public class LockTests : KindTest
{
    public LockTests()
    {
        Legend['L'] = Placement.Parse("kinds/lock/lock-1");
        Legend['V'] = Placement.Parse("kinds/ivy/ivy-1");
        Legend['T'] = Placement.Parse("kinds/tape/tape-1");
        Legend['B'] = Placement.Parse("kinds/box/box-1");
    }

    [Theory]
    [InlineData("r L3r g  r", ".  L2r .  g")]
    [InlineData("r Lr  g  r", ".  r   .  g")] // free, but not cleared by the match that freed it
    public void A_match_with_the_locked_piece_opens_its_lock_a_little(string before, string after) => Swap(Create(before), (2, 0), (3, 0), after);

    [Theory]
    [InlineData("V2b", "Vb")]
    [InlineData("Vb", "b")]
    [InlineData("Tb", "b")]
    [InlineData("Lb", "Lb")]
    public void A_match_beside_them_cuts_ivy_and_tape_but_opens_no_lock(string before, string after) =>
        Swap(Create($"r r g r\ny b {before} y"), (2, 0), (3, 0), $". . . g\ny b {after} y");

    [Fact]
    public void A_lock_on_nothing_is_gone_at_once_and_ivy_takes_what_comes()
    {
        var board = Create("b  y  b\nL2 V2 T2");
        Settle(board, ". . .\nb V2y T2b");
        Assert.True(board.Tiles[1, 1]!.Invincible && board.Tiles[2, 1]!.Invincible && !board.Tiles[0, 1]!.Invincible);
    }

    /// <summary>As on a belt: whatever a cell held before must not stay marked for ever.</summary>
    [Theory]
    [InlineData('L')]
    [InlineData('V')]
    [InlineData('T')]
    public void A_tile_that_leaves_is_free_and_the_one_that_comes_is_held(char holder)
    {
        var board = Create($"{holder}r g");
        var red = board.Tiles[0, 0]!;
        var green = board.Tiles[1, 0]!;
        Assert.True(red.Invincible);
        board.Positioning.ForceSwapTiles(new(red, green), false);
        board.Tick();
        Assert.True(red is { Invincible: false, Frozen: false, CanSwap: true, CanMatch: true, GoalCollectable: true });
        Assert.True(green.Invincible);

        board.Tiles[0, 0] = null;
        board.Tiles[1, 0] = green;
        green.Position = (1, 0);
        board.Tick();
        Assert.False(green.Invincible);
    }

    [Theory]
    [InlineData("L2r g  L2B", 8)] // 3 and 5.5; a half is rounded to the even number
    [InlineData("g   r  LB", 3)]
    public void Locks_weigh_more_over_obstacles(string picture, int distance)
    {
        var board = Create(picture);
        Assert.Equal(distance, Legend['L'].Factory.Archetype.GetGoalDistanceGlobal(board, null, true));
    }
}
