using System.Text;

namespace Lumavale.Match3;

/// <summary>The history of a played level as text: each move with the board before it, and the board after each tick that changed it.</summary>
public sealed class BoardRecording(Match3Level level, uint seed, bool recordTileIds)
{
    readonly List<RecordingSnapshot> recording = [];

    public uint Seed { get; } = seed;

    /// <summary>Nothing sets the end of a recorded game yet: this and the reason keep their first values.</summary>
    public Match3GameState FinalGameState { get; init; } = Match3GameState.InProgress;

    public LoseReason LoseReason { get; init; } = LoseReason.None;

    /// <summary>0 while nothing is recorded.</summary>
    public int LastBoardLayoutHash => recording.Count > 0 ? recording[^1].BoardLayoutHash : 0;

    /// <summary>Called before the move is made.</summary>
    public void RecordMove(BoardState board, AIMove move) => Add(board, move);

    /// <summary>Called after each tick. What happens before the first move is not kept.</summary>
    public void TakeSnapshop(BoardState board)
    {
        if (recording.Count > 0 && board.LayoutHashCode() != LastBoardLayoutHash) Add(board, null);
    }

    public void PopLastSnapshot()
    {
        if (recording.Count > 0) recording.RemoveAt(recording.Count - 1);
    }

    public override string ToString() => ToString(true);

    public string ToString(bool includeMetaData)
    {
        var text = new StringBuilder();
        if (includeMetaData)
        {
            string reason = FinalGameState == Match3GameState.GameLost ? $"({LoseReason})" : "";
            text.Append($"Level: {level.Name}\nSeed: {Seed}\nResult: {FinalGameState}{reason}\n");
        }
        return text.AppendJoin('\n', recording.Select(entry => entry.Move is { } move ? $"{entry.BoardLayout} - {move}" : entry.BoardLayout)).ToString();
    }

    void Add(BoardState board, AIMove? move) => recording.Add(new(board.GetLayoutString(recordTileIds), board.LayoutHashCode(), move));
}
