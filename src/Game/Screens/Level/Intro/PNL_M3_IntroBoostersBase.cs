using System.Numerics;
using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Screens.Level;

/// <summary>
/// Puts the chosen power-ups and those of the win streak on the board, and closes, even if something fails. The player can already make moves
/// meanwhile. Hiding the panel stops it where it is.
/// </summary>
public abstract class PNL_M3_IntroBoostersBase : UIPanel
{
    readonly List<FlyoutParticlesComponent> flyoutParticles = [];
    CancellationTokenSource? cancelSource;
    bool readyForFlyAway;

    public required FlyoutParticlesComponent PFFlyoutParticles { get; set; }

    protected static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    protected static Match3BoosterService Boosters => Service.Get<Match3BoosterService>();

    /// <summary>The win streak at the start of this level. The first move resets the player's own streak.</summary>
    protected static int Streak => Match3.FirstMoveMade ? Match3.PreviousWinStreak : Match3.Match3Api.PlayerData.CurrentStreak;

    /// <summary>The animation of a container calls this when the power-ups can leave the container.</summary>
    public void SetReadyForFlyAway() => readyForFlyAway = true;

    protected override void OnTurnOn()
    {
        cancelSource?.Cancel();
        cancelSource = new();
        Run(cancelSource.Token).Forget(Name);
    }

    protected override void OnTurnOff() => cancelSource?.Cancel();

    protected abstract Task GetPanelReadyAndPerformAnimations(CancellationToken token);

    protected static Picture PictureOf(string boosterId) => Match3.Match3Settings.GetBoosterSettings(boosterId).BoosterSprite!;

    /// <summary>
    /// Finds a cell for each power-up in the queue, when the board rests. If there are too few cells, all power-ups wait for the player's next move.
    /// </summary>
    protected static async Task<OrderedDictionary<BoardPosition, string>> FindPositions(BoosterQueueType type, CancellationToken token)
    {
        var queue = type == BoosterQueueType.fashionBoost ? Boosters.FashionStreakIntroBoostersToApply : Boosters.NonFashionStreakIntroBoostersToApply;
        OrderedDictionary<BoardPosition, string> positions = [];
        int searchedTurn = -1;
        while (queue.Count > 0)
        {
            await Wait.Until(() => Match3.BoardController is not { } board || (Match3.TurnsTaken != searchedTurn && board.BoardState.AtRest), token);
            Boosters.ReturnToQueue(type, positions);
            if (Boosters.FindPositionsForQueuedBoosters(type) is not { } found) return []; // the board has gone
            positions = found;
            searchedTurn = Match3.TurnsTaken;
        }
        return positions;
    }

    /// <summary>Shows a container, and waits until the power-ups can leave it or its animation has ended.</summary>
    protected async Task Open(Animator container, CancellationToken token)
    {
        readyForFlyAway = false;
        container.Object.SetActive(true);
        await Wait.Until(() => readyForFlyAway || (!container.IsPlaying && container.CurrentState?.Then == null), token);
    }

    /// <summary>Flies the power-ups to their cells, and puts them there.</summary>
    /// <param name="separation">Distance in the world between the points from which the power-ups start.</param>
    protected async Task CreateAndAwaitFlyoutTasks(
        SceneObject start, float separation, OrderedDictionary<BoardPosition, string> positions, CancellationToken token)
    {
        while (flyoutParticles.Count < positions.Count) flyoutParticles.Add(PFFlyoutParticles.Object.Instantiate(Object).Get<FlyoutParticlesComponent>()!);
        await Task.WhenAll(positions.Select((entry, index) =>
        {
            flyoutParticles[index].Object.Position = start.Position + new Vector2(separation * (index - (positions.Count - 1) / 2f), 0);
            return flyoutParticles[index].Fly(PictureOf(entry.Value), Match3.BoardUI!.BoardToWorldPosition(entry.Key));
        }));
        token.ThrowIfCancellationRequested();
        Boosters.ReplaceTiles(positions);
    }

    async Task Run(CancellationToken token)
    {
        try { await GetPanelReadyAndPerformAnimations(token); }
        finally
        {
            if (!token.IsCancellationRequested) UI_ClosePopup_Confirm();
        }
    }
}
