namespace Lumavale.Match3;

/// <summary>Jelly, which is eaten by matches beside it. After each move that destroyed none, one more grows next to the others.</summary>
public class Jelly_TileArchetype : TileArchetype<Tile>
{
    /// <summary>Makes the jelly that grows during play.</summary>
    public required TileFactory JellyTileFactory { get; set; }

    public override void OnBoardSpawned(BoardState board) => board.CustomData.SetInt(CustomDataType.JellyLastDestroyedTurn, -1);

    public override void OnBoardRestAfterMove(BoardState board)
    {
        int turn = board.CustomData.GetInt(CustomDataType.JellyTurnCount, defaultValue: 0);
        if (board.CustomData.GetInt(CustomDataType.JellyLastDestroyedTurn, defaultValue: 0) < turn) SpawnNewJellyTile(board);
        board.CustomData.SetInt(CustomDataType.JellyTurnCount, turn + 1);
    }

    protected override void OnTileMatchedAdjacent(Tile tile, Tile matchedTile, TileMatch match, BoardState board) => tile.Damage(1, board);

    protected override void OnTileDestroyed(Tile tile, BoardState board) =>
        board.CustomData.SetInt(CustomDataType.JellyLastDestroyedTurn, board.CustomData.GetInt(CustomDataType.JellyTurnCount, defaultValue: 0));

    /// <summary>Grows a jelly at a random place beside another one. A place that touches two jellies is twice as likely.</summary>
    void SpawnNewJellyTile(BoardState board)
    {
        List<BoardPosition> places = [];
        foreach (var tile in board.AllTiles)
        {
            if (tile is not { TileArchetype: Jelly_TileArchetype, State: TileState.AtRest }) continue;
            foreach (var direction in DirectionUtils.Directions)
            {
                var place = DirectionUtils.AddDirection(tile.Position, direction);
                if (board.IsFree(place) && board.GivesWay(board.Tiles[place], sparesColours: true)) places.Add(place);
            }
        }
        if (places.Count == 0) return;

        var position = places[board.Random.NextInt(places.Count)];
        board.Tiles[position]?.Remove();
        board.Spawning.SpawnTile(JellyTileFactory.CreateTile(position, board));
    }
}
