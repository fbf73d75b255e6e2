namespace Lumavale.UI;

/// <summary>Shows the objects of the selected groups, and hides those of all others.</summary>
public sealed class UIGroupSwapper : BaseUIGroupSwapper
{
    public SwapGroup[] swapGroups = [];

    public sealed class SwapGroup
    {
        public string groupIdentifier = "";
        public SceneObject?[] enableObjects = [];
    }

    protected override void RefreshUIGroup()
    {
        foreach (var group in swapGroups)
        {
            bool isSelected = ActiveGroups.Contains(group.groupIdentifier);
            foreach (var target in group.enableObjects) target?.SetActive(isSelected);
        }
    }
}
