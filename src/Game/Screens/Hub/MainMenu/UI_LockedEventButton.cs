using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>Stands in for the button of an event that the player has not reached yet, and tells which level unlocks it.</summary>
public sealed class UI_LockedEventButton : Component
{
    public required UILocLabelTextMesh buttonText, tooltipText;

    /// <param name="hasNeverRun">True when the event has data for this player, is not active, and has never been started.</param>
    public void Setup(int unlockLevel, LocID eventNameLoc, bool hasNeverRun)
    {
        Object.SetActive(hasNeverRun && ServerService.User.CurrentMatch3Level < unlockLevel);
        buttonText.SetSubstituteStrings(LocSubstring.Number(unlockLevel));
        tooltipText.SetSubstituteStrings([eventNameLoc, LocSubstring.Number(unlockLevel)]);
    }
}
