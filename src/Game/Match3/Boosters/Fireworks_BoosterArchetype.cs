using Lumavale.Match3.View;

namespace Lumavale.Match3;

/// <summary>A box of fireworks below the column, whose rockets rise through all of it.</summary>
public sealed class Fireworks_BoosterArchetype : TapBoosterArchetype
{
    /// <summary>Number of cells above the column to which the rockets fly, far out of sight.</summary>
    const int Sky = 10;

    static readonly int fireworksStateId = Animator.Hash("ANM_Booster_Firework_Intro");

    public override string BoosterType => "Fireworks";

    protected override bool IsTarget(BoardPosition position, BoardController boardController)
    {
        var board = boardController.BoardState;
        if (!board.IsInPlay(position)) return false;
        var (first, last) = board.PlayArea;
        // Any cell will do, also one that holds no tiles.
        for (int y = first.Y; y <= last.Y; y++)
            if (board.Positioning.CellExistsAtPosition((position.X, y))) return true;
        return false;
    }

    protected override async Task Run(BoosterUse use)
    {
        var settings = use.Settings;
        var area = use.Board.PlayArea;
        BoardPosition last = (use.Position.X, area.Last.Y);

        use.Show(last + (0, 1));
        await use.Play(fireworksStateId);
        var flight = use.Move(BoardUI.BoardToLocalPosition((last.X, area.First.Y - Sky)), settings.FireworksAnimationSpeed, Ease.InQuad);
        await use.WaitSeconds(settings.FireworksDamageDelay);
        await use.HitLine(last, Direction.Up, settings.FireworksDamageSpreadSpeed);
        await flight;
    }
}
