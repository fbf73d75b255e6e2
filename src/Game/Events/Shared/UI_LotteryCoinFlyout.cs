using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>A stream of coins to a counter, with its amount.</summary>
public sealed class UI_LotteryCoinFlyout : Component
{
    const int CoinsShown = 10;

    public required ParticleSystem coinFlyout;
    public required UILocLabelTextMesh coinFlyoutAmount;

    FlyoutParticles Stream => field ??= new()
    {
        SystemTemplate = coinFlyout,
        InstantiateSystem = false,
        Parent = Object,
        StartTarget = Object,
        EmitRate = 1,
        EmitCooldown = .05f,
    };

    /// <param name="onLanded">Called with the share of the coins that has arrived.</param>
    public async Task Play(int amount, SceneObject target, Action<float> onLanded, CancellationToken token)
    {
        coinFlyoutAmount.Set("Lottery_TokensAdded", [LocSubstring.Number(amount)]);
        EventManager.Fire(this, new RewardComesHomeEvent(PNL_Currency.Coins, amount));
        Stream.EndTarget = target;
        Stream.OnParticlesDestroyed = (arrived, all) =>
        {
            if (token.IsCancellationRequested) return;
            EventManager.Fire(this, new CoinHitEvent());
            onLanded((float)arrived / all);
        };
        await Stream.SpawnFlyoutParticles(CoinsShown, _ => EventManager.Fire(this, new CoinAppearEvent()), token);
        token.ThrowIfCancellationRequested();
        Object.SetActive(false);
    }
}
