namespace Lumavale.Match3.View;

/// <summary>The kinds of the game's levels on the screen. The fixture fails with every error of a view.</summary>
public class KindViewTests : LevelTest
{
    [Fact]
    public void Every_kind_of_every_level_is_worn_down_and_the_board_rests()
    {
        foreach (var level in Assets.LoadAll<Match3Level>("levels/main"))
        {
            using var played = new PlayedBoard(level);
            played.Board.Spawning.SpawningEnabled = false;
            played.UI.OnAllowInputPredicate.Add(() => false); // no shuffles on an emptying board
            Step(2);
            foreach (var colour in Enum.GetValues<TileColour>()) played.Board.AddCounter(ColourCounters.Destroyed(colour), 99);
            for (var round = 0; round < 20; round++)
            {
                for (var slot = 0; slot < played.Board.Tiles.Slots.Length; slot++) played.Board.Damage(played.Board.Tiles.PositionOf(slot), 1);
                Step(30);
            }
            for (var frame = 0; !played.IsCalm; frame++)
            {
                Assert.True(frame < 600, $"{level.Key} does not come to rest");
                Step();
            }
            Step(100);
            Assert.All(played.Board.AllTiles, tile => Assert.True(tile.TileArchetype.HasTag(TileTag.UndestructableImmovable), $"{tile} is still there"));
            Assert.All(played.UI.ActiveCells, cell => Assert.True(cell.CellArchetype.HasTag(CellTag.Layout), $"{cell} is still seen"));
        }
    }
}
