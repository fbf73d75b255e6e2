using Lumavale.LevelFlow;

namespace Lumavale.Match3.View;

/// <summary>Nothing is left of any file that every level needs.</summary>
public class EmptiedFileTests() : StartedGameTest(emptied)
{
    static readonly string[] emptied =
    [
        "match3/settings", "match3/view-library", "match3/walls", "match3/animation-settings",
        "kinds/floor/kind", "kinds/floor/floor", "kinds/floor/view", "kinds/floor/look",
        "kinds/colours/kind", "kinds/colours/red", "kinds/colours/any", "kinds/colours/spawner", "kinds/colours/gem", "kinds/colours/view", "kinds/colours/look",
        "kinds/power-ups/kind", "kinds/power-ups/bomb", "kinds/power-ups/looks/bomb", "kinds/power-ups/view", "kinds/power-ups/look",
        "kinds/boosters/hammer",
    ];

    [Fact]
    public void The_level_is_played_all_the_same()
    {
        var match3 = Service.Get<GameSpecificMatch3Service>();
        var (board, view) = (match3.BoardController!.BoardState, match3.BoardUI!);
        var pieces = board.AllTiles.OfType<StandardColour_Tile>().ToList();
        Assert.Equal(4, pieces.DistinctBy(piece => piece.Colour).Count());
        Assert.All(pieces, piece => Assert.Equal($"pieces/piece-{piece.Colour}".ToLowerInvariant(), PictureOf(piece)));

        var bomb = board.Replace(pieces[0].Position, ((StandardColour_TileArchetype)pieces[0].TileArchetype).LargeBombFactory!);
        Step(10);
        Assert.Equal("pieces/power-bomb", PictureOf(bomb));
        Assert.True(bomb.CanSwap);
        Assert.NotNull(Service.Get<Match3BoosterService>().GetBoosterArchetype("Hammer"));

        var errors = TakeErrors();
        Assert.All(emptied, file => Assert.Single(errors, error => error.Contains($"{file}.xml(0): ")));

        string PictureOf(Tile tile) => ((SceneObject_TileViewData)view.GetTileViewData(tile)!).SceneObject!.GetBelow<Sprite>()!.Picture!.Name;
    }
}
