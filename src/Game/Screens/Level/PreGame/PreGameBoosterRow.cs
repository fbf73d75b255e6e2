namespace Lumavale.Screens.Level;

/// <summary>The power-ups that can be chosen before a level. They are updated whenever the player's record changes.</summary>
public sealed class PreGameBoosterRow : Component
{
    public required UI_M3_PreGame_BoosterBtn[] BoosterButtons;

    public void BindBoosterButtons()
    {
        foreach (var button in BoosterButtons) button.SetupButton();
    }

    protected override void OnCreate()
    {
        foreach (var button in BoosterButtons) button.OnToolTipDisplayed += HideTooltips;
    }

    protected override void OnEnable()
    {
        EventManager.Listen<UserDataUpdatedEvent>(UserDataUpdated);
        BindBoosterButtons();
    }

    protected override void OnDisable() => EventManager.RemoveListener<UserDataUpdatedEvent>(UserDataUpdated);

    void UserDataUpdated(object sender, UserDataUpdatedEvent update) => BindBoosterButtons();

    void HideTooltips()
    {
        foreach (var button in BoosterButtons) button.SetTooltipActive(false);
    }
}
