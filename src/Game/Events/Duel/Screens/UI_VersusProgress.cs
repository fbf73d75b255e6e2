using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>Both scores on one bar, and who the opponent is. A position is 0 when all points are the player's, and 1 when all are the opponent's.</summary>
public sealed class UI_VersusProgress : Component
{
    public required UILocLabelBase playerPointsLabel, aiPointsLabel, aiNameLabel;
    /// <summary>Each bar is anchored to its half of the container.</summary>
    public required UIRect cupcakeContainer, cupcakeSlider, playerBar, aiBar;
    public required PF_Avatar aiAvatar;

    /// <summary>Stays short of the end if only one side has points.</summary>
    public static float GetCupcakePositionFromScores(int playerScore, int aiScore)
    {
        if (playerScore + aiScore == 0) return .5f;
        float all = playerScore + aiScore + (playerScore == 0 || aiScore == 0 ? .5f : 0);
        // Without the half point, both formulas give the same.
        return playerScore > aiScore ? 1 - playerScore / all : aiScore / all;
    }

    public void Setup(int playerScore, int aiScore, int seed)
    {
        SetAIDisplay(aiScore, seed);
        ShowScores(playerScore, aiScore);
    }

    /// <summary>Changes the scores, but not the opponent.</summary>
    public void ShowScores(int playerScore, int aiScore)
    {
        SetPlayerDisplay(playerScore);
        aiPointsLabel.SetNumber(aiScore);
        SetBarFromOffset(GetCupcakePositionFromScores(playerScore, aiScore));
    }

    /// <summary>Shows the present scores.</summary>
    public void Setup(int seed) => Setup(VersusEventScriptable.Current.Data.VersusPoints, VersusEventScriptable.Current.AIScore, seed);

    public void SetPlayerDisplay(int score) => playerPointsLabel.SetNumber(score);

    public void SetAIDisplay(int score, int seed)
    {
        aiPointsLabel.SetNumber(score);
        aiNameLabel.SetTextDirectly(RandomNameGenerator.GetRandomNameNew(seed));
        aiAvatar.ShowRival(seed);
    }

    /// <summary>The marker keeps to the middle quarter, so that both numbers stay readable.</summary>
    public void SetBarFromOffset(float position)
    {
        float width = cupcakeContainer.SizeDelta.X;
        // Without the limit, the marker would move by this much to either side.
        float reach = width * .5f / 1.7f;
        float x = Math.Clamp(reach - Math.Clamp(position, 0, 1) * 2 * reach, -width / 8, width / 8);
        cupcakeSlider.AnchoredPosition = cupcakeSlider.AnchoredPosition with { X = x };
        playerBar.SizeDelta = playerBar.SizeDelta with { X = x };
        playerBar.AnchoredPosition = playerBar.AnchoredPosition with { X = x / 2 };
        aiBar.SizeDelta = aiBar.SizeDelta with { X = -x };
        aiBar.AnchoredPosition = aiBar.AnchoredPosition with { X = x / 2 };
    }
}
