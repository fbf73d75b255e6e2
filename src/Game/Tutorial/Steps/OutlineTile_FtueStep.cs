using Lumavale.Match3;
using Lumavale.Match3.View;

namespace Lumavale.Tutorial;

/// <summary>Marks a cell until the player makes any move.</summary>
public class OutlineTile_FtueStep : M3ComplexTileFTUEStep
{
    bool isAutoCompleted;

    public BoardPosition tileToDisplayHintOutlineOn;

    public override void AutoComplete() => isAutoCompleted = true;

    protected override async Task Run(CancellationToken token)
    {
        isAutoCompleted = false;
        var outline = Darkenator.HintLineFTUE;
        outline.ShowOutline(Game.View.BoardContainer.ToWorld(BoardUI.BoardToLocalPosition(tileToDisplayHintOutlineOn)), CurrentFTUESection);
        try
        {
            ShowDarkenator();
            await WaitForMove(token, orUntil: () => isAutoCompleted);
        }
        finally { outline.Hide(); }
    }
}
