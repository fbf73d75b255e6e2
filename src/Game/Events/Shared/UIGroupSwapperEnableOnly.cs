using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>Shows the objects of the groups that are selected and that the player's level allows. It never hides anything.</summary>
public sealed class UIGroupSwapperEnableOnly : BaseUIGroupSwapper
{
    /// <summary>True to show the first group's objects when no group applies. The player's level must allow them, too.</summary>
    public bool showFirstElementLocked;
    public SwapGroup[] swapGroups = [];

    public sealed class SwapGroup
    {
        public string groupIdentifier = "";
        public int requiredLevel;
        public SceneObject?[] enableObjects = [];
    }

    protected override void RefreshUIGroup()
    {
        int level = ServerService.User.CoreData.Match3Level;
        var shown = Array.FindAll(swapGroups, group => level >= group.requiredLevel && ActiveGroups.Contains(group.groupIdentifier));
        bool showsFirst = shown.Length == 0 && showFirstElementLocked;
        if (showsFirst && swapGroups is [var first, ..] && level >= first.requiredLevel) shown = [first];
        foreach (var target in shown.SelectMany(group => group.enableObjects)) target?.SetActive(true);
    }
}
