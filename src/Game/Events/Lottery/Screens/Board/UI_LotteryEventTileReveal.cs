namespace Lumavale.Events;

/// <summary>The spade that digs a tile up.</summary>
public sealed class UI_LotteryEventTileReveal : Component
{
    bool tileRevealed;

    /// <summary>Completes when the find can be seen. The spade leaves by itself.</summary>
    public async Task RevealTile(CancellationToken token)
    {
        tileRevealed = false;
        await Wait.Until(() => tileRevealed, token);
    }

    public void AN_OnRevealComplete() => tileRevealed = true;

    public void AN_OnSpadeGone() => Object.SetActive(false);
}
