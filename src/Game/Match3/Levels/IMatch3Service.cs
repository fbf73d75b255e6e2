using Lumavale.Match3.View;

namespace Lumavale.Match3;

/// <summary>Plays the levels, one at a time.</summary>
public interface IMatch3Service : IService
{
    CoreMatch3Settings settings { get; }

    ViewLibrary ViewLibrary { get; }

    /// <summary>The view of the board. Null between levels, as is <see cref="BoardController"/>.</summary>
    BoardUI? BoardUI { get; }

    BoardController? BoardController { get; }

    /// <summary>True when the player need not wait until the board rests.</summary>
    bool AllowMovesWhileCascading { get; }

    /// <summary>For developers: true when the next move wins the level.</summary>
    bool AutoWin { get; }
}
