/*
 * Checks that a generated variation of a level stays consistent: colours change together in
 * pieces, goals and spawners, stronger blockers raise their goals, and turns shrink within a
 * limit. Vary runs the generator to its end with a seeded random stream, so a seed stands for one
 * variation. The source level must stay untouched, since it is varied again and again.
 */
namespace Lumavale.Match3;

public class LevelVariationTests : LevelTest
{
    [Fact]
    public void Everything_follows_the_new_colours()
    {
        var level = Author("""
            TurnCount="20" Difficulty="hard" AvailableColourTiles="Red, Blue 0.5">
              <Goals><CollectColourTiles_Goal Targets="Red 12, Blue 5"/></Goals>
              <Spawners><ColourLimited_Spawner SpawnerArchetype="kinds/colours/limited-spawner" SpawnCount="3" AvailableColours="Blue, Red"/></Spawners>
              <Board>r b r .</Board>
            """);
        int before = level.LayoutHash;
        for (uint seed = 1; seed < 30; seed++)
        {
            // The new colours are random, so the test reads them from the first two entries and
            // expects every other use of Red and Blue to follow the same mapping. Amounts and
            // orders belong to the entry and stay as they were.
            var other = Vary(level, seed, colours: true, reduction: 0.5f);
            var red = other.AvailableColourTiles[0].Colour;
            var blue = other.AvailableColourTiles[1].Colour;
            Assert.NotEqual(red, blue);
            Assert.Equal([1, 0.5f], other.AvailableColourTiles.Select(colour => colour.AmountAvailable));
            Assert.Equal([new(red, 12), new(blue, 5)], ((CollectColourTiles_Goal)other.Goals[0]!).Targets);
            Assert.Equal([blue, red], ((ColourLimited_Spawner)other.Spawners[0]!).AvailableColours);
            Assert.Equal([red, blue, red], other.Tiles.Select(tile => tile.Tile).OfType<StandardColour_TileFactory>().Select(factory => factory.Colour));
            // A reduction of 0.5 may take turns away but must leave more than half: 11 to 20 of
            // the 20.
            Assert.InRange(other.TurnCount, 11, 20);
            Assert.Equal(other.LayoutHash, Vary(level, seed, colours: true, reduction: 0.5f).LayoutHash);
        }
        Assert.Equal((before, 20), (level.LayoutHash, level.TurnCount));
        // With no option switched on, the layout comes out the same as the source.
        Assert.Equal(before, Vary(level, 1).LayoutHash);
    }

    [Fact]
    public void A_section_still_waits_for_its_goal_in_the_new_colour()
    {
        // The section's condition must refer to the new colour as well; right after the start it
        // must not count as met.
        var controller = new BoardController(Vary(Assets.Load<Match3Level>("levels/samples/sections"), 1, colours: true), new HiddenBoardView(), 1);
        Assert.False(controller.BoardState.LevelSections[0].CanProgress(controller));
    }

    [Fact]
    public void Blockers_grow_and_goals_with_them()
    {
        // Goals count each hit on this kind and not its removal, so the health of a piece decides
        // how much it supplies.
        var kind = new Jelly { Name = "Jelly", CollectGoalWhenDamaged = true, CollectGoalWhenRemoved = false };
        var strong = new Standard_TileFactory { Name = "Strong", TileArchetype = kind, StartingHealth = 3 };
        var level = new Match3Level
        {
            Cells = [new(default, TestBoard.Floor)],
            Tiles = [new((0, 0), new Standard_TileFactory { TileArchetype = kind, NextTierFactory = strong })],
            Goals = [new CollectTiles_Goal { Targets = [new(kind, 1)] }],
        };
        // Five tiers are asked for, but the chain has one step, from the plain piece to Strong.
        // That piece now takes 3 hits, so the goal rises from 1 to 3, and the difficulty rises
        // with it. The goal object of the source must keep its 1, which shows that the variation
        // has its own.
        var other = Vary(level, 1, tiers: 5);
        Assert.Equal((strong, 3, Match3LevelDifficulty.superHard), (other.Tiles[0].Tile, ((CollectTiles_Goal)other.Goals[0]!).Targets[0].RequiredCount, other.Difficulty));
        Assert.Equal(1, ((CollectTiles_Goal)level.Goals[0]!).Targets[0].RequiredCount);
    }

    static Match3Level Vary(Match3Level level, uint seed, bool colours = false, int tiers = 0, float reduction = 0) =>
        StepUntil(Match3LevelVariationGenerator.GenerateLevelVariation(level, RandomStream.FromSeed(seed), colours, false, tiers, 1, reduction));

    sealed class Jelly : TileArchetype<Tile>;
}
