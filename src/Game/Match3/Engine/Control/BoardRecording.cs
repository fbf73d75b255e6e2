namespace Lumavale.Match3;

/// <summary>The history of a played level as text: each move with the board before it, and the board after each tick that changed it.</summary>
public sealed class BoardRecording(Match3Level level, uint seed, bool recordTileIds)
{
    public uint Seed { get; } = seed;

    public Match3GameState FinalGameState { get; } = Match3GameState.InProgress;

    public LoseReason LoseReason { get; } = LoseReason.None;

    public int LastBoardLayoutHash => throw new NotImplementedException();

    public void RecordMove(BoardState board, AIMove move) => throw new NotImplementedException();

    public void TakeSnapshop(BoardState board) => throw new NotImplementedException();

    public void PopLastSnapshot() => throw new NotImplementedException();

    public override string ToString() => ToString(true);

    public string ToString(bool includeMetaData) => throw new NotImplementedException($"{level} {recordTileIds}");
}
