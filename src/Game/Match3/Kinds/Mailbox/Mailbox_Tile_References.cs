namespace Lumavale.Match3.View;

/// <summary>The parts of a mailbox. It tells when a letter is out, and closes once the screen shows that all are delivered.</summary>
public sealed class Mailbox_Tile_References : Component
{
    Tile? tile;
    SceneObject_TileViewData? tileViewData;
    BoardController? boardController;
    BoardUI? boardUI;

    /// <summary>Where a letter is when it begins to fly.</summary>
    public required SceneObject LetterTransform { get; set; }

    [NeedsAnimator(States = ["LetterOn"], Parameters = ["releaseMail", "closeMailbox"])]
    public required Animator Animator { get; set; }

    public void SetUpAnimationReferences(Tile tile, SceneObject_TileViewData tileViewData, BoardController boardController, BoardUI boardUI)
    {
        this.tile = tile;
        this.tileViewData = tileViewData;
        this.boardController = boardController;
        this.boardUI = boardUI;
    }

    [CalledByAnimation]
    public void SendMailboxLetterReleasedEvent()
    {
        if (tile == null || tileViewData == null || boardController == null)
            throw new InvalidOperationException("tile or board controller is null on a mailbox tile references");
        EventManager.Fire(this, new MailboxLetterReleasedEvent(LetterTransform.Position, tile, tileViewData, Animator, boardController));
    }

    protected override void OnEnable() => EventManager.Listen<MailboxLetterReleasedEvent>(OnMailboxLetterReleased);

    protected override void OnDisable() => EventManager.RemoveListener<MailboxLetterReleasedEvent>(OnMailboxLetterReleased);

    // Each mailbox listens to all others, because any of them may send the last letter.
    void OnMailboxLetterReleased(object sender, MailboxLetterReleasedEvent letter)
    {
        if (letter.BoardController == boardController && Mailbox_TileViewArchetype.GoalIsComplete(letter.BoardController, letter.Tile))
            CloseWhenDelivered(letter.BoardController, letter.Tile).Forget($"The end of {this}");
    }

    async Task CloseWhenDelivered(BoardController board, Tile sender)
    {
        while (!IsDelivered(board, sender))
            if (await Wait.NextFrame(board.BoardCancelTokenSource.Token).OrCancelled()) return;
        if (IsOn) Animator.SetTrigger(Mailbox_TileViewArchetype.GoalComplete);
    }

    /// <summary>True when the screen shows that all letters have arrived. The goals have counted them before.</summary>
    bool IsDelivered(BoardController board, Tile sender)
    {
        foreach (var goal in board.Goals)
            if (goal.GetTarget(sender) is { } target) return boardUI?.GoalUI is not { } shown || shown.GetDisplayedCount(target) == target.TargetCount;
        return true;
    }
}
