using System.Numerics;

namespace Lumavale.Events;

/// <summary>Shows at an event's button what a level has brought: a badge with the amount, and tokens that fly in one after another.</summary>
public sealed class EventButtonGain : Component
{
    const string ClaimStandard = "ClaimStandard", ClaimMultiplied = "ClaimMultiplied";
    const float SecondsBetweenTokens = .2f;

    public required UI_HUBEventButtonReward hubEventTokenReward;
    [NeedsAnimator(Parameters = [ClaimStandard, ClaimMultiplied])]
    public required Animator amountAnimator;
    public required UILocLabelTextMesh standardAmountLabel;
    public required UILocLabelTextMesh MultiplierLabel { get; set; }

    /// <summary>Each token starts at a random offset between these two.</summary>
    public Vector2 tokenRewardSpawnOffsetMin, tokenRewardSpawnOffsetMax;

    int afterMultiplierValue;

    CopyPool<UI_HUBEventButtonReward> Tokens => field ??= new(hubEventTokenReward);

    /// <summary>Completes when the last token has landed.</summary>
    /// <param name="multiplier">Already contained in the amount. The badge shows how it is applied.</param>
    public async Task Play(int amount, int tokens, Action onLanded, int multiplier = 1)
    {
        amountAnimator.Object.SetActive(true);
        amountAnimator.SetTrigger(multiplier == 1 ? ClaimStandard : ClaimMultiplied);
        afterMultiplierValue = amount;
        ShowAmount(amount / multiplier);
        MultiplierLabel.Set("Item_Count", [LocSubstring.Number(multiplier)]);
        try
        {
            List<Task> flights = [];
            for (int i = 0; i < tokens; i++)
            {
                var token = Tokens.Take();
                float x = Chance.Range(tokenRewardSpawnOffsetMin.X, tokenRewardSpawnOffsetMax.X);
                float y = Chance.Range(tokenRewardSpawnOffsetMin.Y, tokenRewardSpawnOffsetMax.Y);
                token.Object.Rect!.AnchoredPosition = hubEventTokenReward.Object.Rect!.AnchoredPosition + new Vector2(x, y);
                flights.Add(token.PlayAnimation(picture: null, onLanded));
                await Wait.Seconds(SecondsBetweenTokens);
            }
            await Task.WhenAll(flights);
        }
        finally { amountAnimator.Object.SetActive(false); }
    }

    /// <summary>Called by the badge's animation when the multiplier strikes the amount.</summary>
    public void MultiplierHit() => ShowAmount(afterMultiplierValue);

    void ShowAmount(int amount) => standardAmountLabel.Set("Lottery_TokensAdded", [LocSubstring.Number(amount)]);
}
