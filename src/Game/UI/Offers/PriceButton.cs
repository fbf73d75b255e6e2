namespace Lumavale.UI;

/// <summary>The price on a button. It is blank until a price is set.</summary>
public sealed class PriceButton : Component
{
    Color? ownColor;

    public required UIImage Icon { get; set; }

    public required UILocLabelTextMesh Amount { get; set; }

    /// <summary>Colour of a price that the player can't pay.</summary>
    public Color ShortColor { get; set; } = Color.Parse("#C02F5E");

    public UIButton Button => Get<UIButton>()!;

    public bool HasPrice { get; private set; }

    /// <summary>Shows a price in the currency of the icon: coins, unless the template has another icon.</summary>
    /// <param name="canPay">False to show the price in <see cref="ShortColor"/>. The button can still be pressed, to lead to the store.</param>
    public void SetPrice(long amount, bool canPay = true)
    {
        Amount.SetNumber(amount);
        Show(hasIcon: true, canPay);
    }

    /// <summary>Shows a price in real money, as the store writes it.</summary>
    public void SetPrice(string storePrice)
    {
        Amount.SetTextDirectly(TextMarkup.Escape(storePrice));
        Show(hasIcon: false, canPay: true);
    }

    public void SetFree()
    {
        Amount.Set("Free");
        Show(hasIcon: false, canPay: true);
    }

    void Show(bool hasIcon, bool canPay)
    {
        HasPrice = true;
        Icon.Object.SetActive(hasIcon);
        ownColor ??= Amount.TextColour;
        Amount.TextColour = canPay ? ownColor.Value : ShortColor;
    }
}
