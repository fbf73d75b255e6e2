using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>A mailbox opens for each letter, one after the other. The animation says when a letter is out; from there its icon flies to the goal.</summary>
public class Mailbox_TileViewArchetype : Template_TileViewArchetype<Tile, Mailbox_TileViewData>
{
    internal static readonly int TileCollectedParam = Animator.Hash("releaseMail"), GoalComplete = Animator.Hash("closeMailbox");
    internal static readonly int MailReleaseState = Animator.Hash("LetterOn");

    /// <summary>True when no goal of the board needs another letter.</summary>
    public static bool GoalIsComplete(BoardController boardController, Tile tile) => !boardController.BoardState.TileRequiredForGoal(tile);

    protected override void OnTileCreated(Tile tile, Mailbox_TileViewData tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        if (!tileView.SceneObject.Exists()) return;
        var parts = tileView.SceneObject.Get<Mailbox_Tile_References>()
            ?? throw new InvalidOperationException("Somehow we've lost access to the mail box's references script");
        tileView.Animator = parts.Animator;
        parts.SetUpAnimationReferences(tile, tileView, boardController, BoardUI);
        EventManager.Listen<MailboxLetterReleasedEvent>(OnMailboxLetterReleased); // once for all mailboxes, as it is the same listener
    }

    protected override async ValueTask<FlyoutParams?> SpawnGoalIconFlyout(Tile tile, Mailbox_TileViewData tileView, CancellationToken cancellationToken)
    {
        var letter = new TaskCompletionSource<Vector2>();
        tileView.Letters.Enqueue(letter);
        var place = await letter.Task.WaitAsync(cancellationToken);
        return new FlyoutParams
        {
            Icon = GoalIconFlyoutSprite,
            StartPosition = place,
            Match3FlyoutPFXType = Match3FlyoutPFX.MailboxFlyout,
            Ended = () => tileView.ViewState = ViewState.AtRest,
        };
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, Tile tile, Mailbox_TileViewData tileView, BoardController boardController, CancellationToken cancellationToken)
    {
        if (request.AnimType == BoardAnimations.TileCollected && tileView.Animator is { } animator)
            return ReleaseLetter(animator, tile, tileView, cancellationToken);
        base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken).Forget($"{request.AnimType} of {tile}");
        return Task.CompletedTask;
    }

    async Task ReleaseLetter(Animator animator, Tile tile, Mailbox_TileViewData tileView, CancellationToken cancellationToken)
    {
        EventManager.Fire(this, new TileCollectedEvent());
        EventManager.Fire(this, new MailboxHitEvent());
        EventManager.Fire(this, new TileDamagedEvent(tile, 1, tile.TileArchetype.Name, IsInGoal: true));
        tileView.ViewState = ViewState.AnimatingPassive;
        while (animator.IsOn && (animator.IsPending(TileCollectedParam) || animator.StateHash == MailReleaseState))
            if (await Wait.NextFrame(cancellationToken).OrCancelled()) return;
        animator.SetTrigger(TileCollectedParam);
    }

    void OnMailboxLetterReleased(object sender, MailboxLetterReleasedEvent letter)
    {
        if (letter.TileViewData is Mailbox_TileViewData { Letters: { Count: > 0 } letters }) letters.Dequeue().TrySetResult(letter.LetterPosition);
    }
}

public class Mailbox_TileViewData : Animator_TileViewData
{
    /// <summary>Letters that have yet to leave the mailbox. Each task ends with the place where the letter's flight begins.</summary>
    internal Queue<TaskCompletionSource<Vector2>> Letters { get; } = new();
}
