namespace Lumavale.UI;

/// <summary>Shows one of several pages. The pages are all objects in a container that have a <see cref="RadioMenu"/>.</summary>
public sealed class RadioController : Component
{
    public required UIRect screenContainer;
    public int defaultIndex;

    List<RadioMenu> menus = [];
    int currentIndex = -1;

    public int CurrentIndex() => currentIndex;

    /// <summary>Looks for the pages, and shows the default one.</summary>
    public void RefreshRadios()
    {
        menus = screenContainer.Object.GetAllBelow<RadioMenu>(includeInactive: true);
        for (int i = 0; i < menus.Count; i++) menus[i].Initialize(i == defaultIndex);
        currentIndex = defaultIndex;
    }

    public void SetScreen(int index)
    {
        // A step past an end opens the page there once more.
        if (index == currentIndex || index > menus.Count) return;
        if (currentIndex >= 0) menus[currentIndex].DeselectRadioMenu();
        currentIndex = Math.Clamp(index, 0, menus.Count - 1);
        menus[currentIndex].SelectRadioMenu();
    }

    public void NextScreen() => SetScreen(currentIndex + 1);

    public void PreviousScreen() => SetScreen(currentIndex - 1);

    protected override void OnCreate() => RefreshRadios();
}
