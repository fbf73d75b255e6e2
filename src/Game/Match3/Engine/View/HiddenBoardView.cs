namespace Lumavale.Match3;

/// <summary>The view of a board that nobody sees: every request is complete at once and every timing is 0.</summary>
public sealed class HiddenBoardView : IBoardView
{
    static readonly IAnimationSettings noTimings = new ProxyAnimationSettings();

    public bool AnimationsEnabled { get; set; }

    public IAnimationSettings AnimationSettings => noTimings;

    public Task RunAnimation(TileAnimationEvent request, bool returnTask) => Task.CompletedTask;

    public Task RunAnimation(CellAnimationEvent request) => Task.CompletedTask;

    public void SetupTileView(Tile tile, BoardPosition position) { }

    sealed class ProxyAnimationSettings : IAnimationSettings;
}
