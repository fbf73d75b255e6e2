/*
 * Checks that ice takes the hit in place of the piece inside it, falls along with that piece, and
 * keeps it from being swapped until the ice is gone.
 */
namespace Lumavale.Match3;

public class IceTests : KindTest
{
    public IceTests()
    {
        Legend['I'] = Placement.Parse("kinds/ice/ice-1");
        Legend['B'] = Placement.Parse("kinds/box/box-1");
    }

    [Theory]
    [InlineData("r I2r g  r", ".  Ir .  g")]
    [InlineData("r Ir  g  r", ".  r  .  g")]
    public void A_match_with_the_frozen_piece_cracks_its_ice(string before, string after) => Swap(Create(before), (2, 0), (3, 0), after);

    [Fact]
    public void Ice_travels_with_its_piece_also_on_a_copy_of_the_board()
    {
        var board = Create("I2r g\nIb  y\nB   B");
        var copy = board.Clone();
        foreach (var own in new[] { board, copy })
        {
            // The first hit removes the box, so both frozen pieces drop by one. The second finds b
            // at the same position and takes its ice but not the piece.
            own.Damage((0, 2), 1);
            Settle(own, ".   g\nI2r y\nIb  B");
            own.Damage((0, 2), 1);
            Settle(own, ".   g\nI2r y\nb   B");
            Assert.True(own.Tiles[0, 2]!.CanSwap && !own.Tiles[0, 1]!.CanSwap);
        }
    }
}
