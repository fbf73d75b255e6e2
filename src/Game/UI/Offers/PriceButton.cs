namespace Lumavale.UI;

/// <summary>The price on a button. It is blank until it is told one.</summary>
public sealed class PriceButton : Component
{
    Color? ownColor;

    public required UIImage Icon { get; set; }

    public required UILocLabelTextMesh Amount { get; set; }

    /// <summary>Of a price that is more than the player has.</summary>
    public Color ShortColor { get; set; } = Color.Parse("#C02F5E");

    public UIButton Button => Get<UIButton>()!;

    public bool HasPrice { get; private set; }

    /// <summary>A price in what the icon shows: coins, unless the template says otherwise.</summary>
    /// <param name="canPay">Off: the price warns. The button can still be pressed, to lead to the store.</param>
    public void SetPrice(long amount, bool canPay = true)
    {
        Amount.SetNumber(amount);
        Show(hasIcon: true, canPay);
    }

    /// <summary>A price in money, as the store writes it.</summary>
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
