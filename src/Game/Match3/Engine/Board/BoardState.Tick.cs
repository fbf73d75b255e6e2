namespace Lumavale.Match3;

// One step of the board, and when it is at rest.
public sealed partial class BoardState
{
    /// <summary>
    /// Clears what was matched or destroyed, spawns, resolves one match, lets tiles fall, fills free cells and runs the kinds' hooks, in a
    /// fixed order. At rest it allocates nothing.
    /// </summary>
    public void Tick()
    {
        _ = (TileDestroyed, CellDestroyed);
        throw new NotImplementedException();
    }

    /// <summary>Nothing moves, animates, waits or holds the board.</summary>
    public bool AtRest => throw new NotImplementedException();

    /// <summary>Some tile can fall now.</summary>
    public bool TilesCanFall => throw new NotImplementedException();

    /// <summary>The next tick runs the hooks of a move, as soon as it starts.</summary>
    public bool QueueOnTurnImmediateCallbacks { get; set; }

    /// <summary>The next rest runs the hooks of a move.</summary>
    public bool QueueOnTurnCallbacks { get; set; }

    /// <summary>Ticks until the board rests, or for more than <paramref name="tickTimeout"/> ticks if that is above 0.</summary>
    public void TickUntilRest(bool runAnimations, int tickTimeout = 0) => throw new NotImplementedException();

    /// <summary>Keeps the board busy (true) until the same holder lets go (false), in a <c>finally</c>.</summary>
    public void AddToBoardFluxCounter(bool inFlux) => throw new NotImplementedException();

    /// <summary>The board ticks at least once more before it rests.</summary>
    public void ForceBoardTickBeforeRest() => throw new NotImplementedException();

    /// <summary>A running power-up keeps the board busy until its <see cref="PopActiveAnimation"/>, in a <c>finally</c>.</summary>
    public void PushActiveAnimation() => throw new NotImplementedException();

    public void PopActiveAnimation() => throw new NotImplementedException();
}
