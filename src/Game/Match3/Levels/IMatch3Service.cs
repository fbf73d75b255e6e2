using Lumavale.Match3.View;

namespace Lumavale.Match3;

/// <summary>Plays the levels, one at a time.</summary>
public interface IMatch3Service : IService
{
    CoreMatch3Settings settings { get; }

    ViewLibrary ViewLibrary { get; }

    /// <summary>None between levels, as is the <see cref="BoardController"/>.</summary>
    BoardUI? BoardUI { get; }

    BoardController? BoardController { get; }

    /// <summary>The player need not wait until the board rests.</summary>
    bool AllowMovesWhileCascading { get; }

    /// <summary>For developers: the level is won after the next move.</summary>
    bool AutoWin { get; }
}
