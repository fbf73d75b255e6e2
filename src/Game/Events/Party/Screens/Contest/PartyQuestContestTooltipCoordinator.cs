using System.Numerics;

namespace Lumavale.Events;

/// <summary>Shows what waits on a gramophone record of the lake when it is touched. Records behind the player say nothing.</summary>
public sealed class PartyQuestContestTooltipCoordinator : Component
{
    /// <summary>Pixels by which the bubble's middle may be off the screen's, in an upright and in a wide window.</summary>
    const float Reach = 320, WideReach = 1300;

    /// <summary>Pixels from the bubble's tip to its middle, which lies further right.</summary>
    const float TipOffset = 120;

    /// <summary>The start, then one for each stage.</summary>
    public required SceneObject[] Buttons { get; set; }
    public required Tooltip Tooltip { get; set; }
    public required UILocLabelTextMesh tooltipLabel;

    int currentLevel, playersLeft, shownStage;

    /// <param name="currentLevel">The player's stage.</param>
    public void Set(int currentLevel, int playersLeft)
    {
        this.currentLevel = currentLevel;
        this.playersLeft = playersLeft;
        foreach (var (stage, button) in Buttons.Index()) button.SetActive(stage >= currentLevel);
    }

    public void DisableTips()
    {
        Buttons.SetActiveAll(false);
        Tooltip.Object.SetActive(false);
    }

    public void UI_OpenTooltip(int stage)
    {
        LocID text =
            stage == Buttons.Length - 1 ? "Party_TipPrize"
            : stage == currentLevel ? "Party_TipPlayers"
            : "Party_TipNext";
        tooltipLabel.Set(text, [LocSubstring.Number(playersLeft)]);
        shownStage = stage;
        Place();
        Tooltip.Show();
        EventManager.Fire(this, new TooltipOpenedEvent());
        Service.Get<HapticService>().LightImpact();
    }

    /// <summary>Keeps the bubble at its record, which moves when the window turns wide or upright.</summary>
    protected override void OnUpdate()
    {
        if (Tooltip.Object.ActiveSelf) Place();
    }

    void Place()
    {
        var place = Buttons[shownStage].LocalPosition;
        float reach = WhenWide.IsWide ? WideReach : Reach;
        Tooltip.Object.LocalPosition = new Vector2(Math.Clamp(place.X + TipOffset, -reach, reach), place.Y + 70);
    }
}
