using Lumavale.Match3;

namespace Lumavale.Screens.Level;

/// <summary>
/// A plain start of a level: first the gifts of the win streak fly to the board, and then the chosen power-ups, each group from its own medallion.
/// </summary>
public sealed class PNL_M3_IntroBoosters : PNL_M3_IntroBoostersBase
{
    public required Animator CntrFashionStreak, CntrPregameBoosters;

    public required UIImage FashionBoostCntrBoosterImage, CntrBoosterImage;

    protected override async Task GetPanelReadyAndPerformAnimations(CancellationToken token)
    {
        CntrFashionStreak.Object.SetActive(false);
        CntrPregameBoosters.Object.SetActive(false);

        Boosters.FashionStreakBoosterQueueing();
        if (Streak > 0 && await FindPositions(BoosterQueueType.fashionBoost, token) is { Count: > 0 } gifts)
        {
            FashionBoostCntrBoosterImage.Picture = Match3.Match3Settings.GetWinStreakRewardForTier(Streak).StreakSprite;
            await Bring(gifts, CntrFashionStreak, token);
        }

        Boosters.PregameBoosterConsumptionAndQueueing();
        if (await FindPositions(BoosterQueueType.nonFashionBoost, token) is { Count: > 0 } chosen)
        {
            // The medallion has room for one picture only.
            CntrBoosterImage.Picture = PictureOf(chosen.ContainsValue("Homing") ? "Homing" : chosen.GetAt(0).Value);
            await Bring(chosen, CntrPregameBoosters, token);
        }
    }

    async Task Bring(OrderedDictionary<BoardPosition, string> positions, Animator container, CancellationToken token)
    {
        await Open(container, token);
        await CreateAndAwaitFlyoutTasks(container.Object, separation: 0, positions, token);
        container.Object.SetActive(false);
    }
}
