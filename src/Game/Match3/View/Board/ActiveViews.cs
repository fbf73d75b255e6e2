using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Match3.View;

/// <summary>The views of a board's tiles, or of its cells, in the order in which they were made. More views may be added while these are updated.</summary>
sealed class ActiveViews<TPiece, TView> where TPiece : class where TView : ActiveView<TPiece>
{
    readonly Dictionary<TPiece, TView> byPiece = [];
    readonly List<TView> inOrder = [];

    public int Count => inOrder.Count;

    public TView this[int index] => inOrder[index];

    public bool Has(TPiece piece) => byPiece.ContainsKey(piece);

    public bool TryFind(TPiece? piece, [MaybeNullWhen(false)] out TView view)
    {
        view = null;
        return piece != null && byPiece.TryGetValue(piece, out view);
    }

    /// <summary>Adds a view, in place of an earlier one of the same piece.</summary>
    public void Set(TView view)
    {
        if (byPiece.TryGetValue(view.Piece, out var earlier)) inOrder[inOrder.IndexOf(earlier)] = view;
        else inOrder.Add(view);
        byPiece[view.Piece] = view;
    }

    public void Update(BoardController boardController)
    {
        for (int i = 0; i < inOrder.Count; i++) Update(inOrder[i], boardController);
    }

    public static void Update(TView view, BoardController boardController)
    {
        try { view.Update(boardController); }
        catch (Exception error) { view.Report(error); }
    }

    public void Tick(BoardController boardController)
    {
        for (int i = 0; i < inOrder.Count; i++)
        {
            try { inOrder[i].Tick(boardController); }
            catch (Exception error) { inOrder[i].Report(error); }
        }
    }

    /// <summary>Ends the views that are at rest and whose pieces are gone, or <paramref name="all"/> views.</summary>
    public void Destroy(BoardController boardController, bool all)
    {
        int keptCount = 0;
        for (int i = 0; i < inOrder.Count; i++)
        {
            var view = inOrder[i];
            if (!all && !(view.IsRemoved && view.ViewData.ViewState == ViewState.AtRest))
            {
                inOrder[keptCount] = view;
                keptCount++;
                continue;
            }
            try { view.Destroy(boardController); }
            catch (Exception error) { view.Report(error); }
            byPiece.Remove(view.Piece);
        }
        inOrder.RemoveRange(keptCount, inOrder.Count - keptCount);
    }

    /// <summary>The first view for which the board has to wait.</summary>
    public TView? FindBusy()
    {
        foreach (var view in inOrder)
            if (view.ViewData.ViewState == ViewState.AnimatingActive) return view;
        return null;
    }
}
