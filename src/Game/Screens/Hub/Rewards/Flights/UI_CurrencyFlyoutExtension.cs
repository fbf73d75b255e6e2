namespace Lumavale.Screens.Hub;

/// <summary>A flight of coins or stars into the currency bar, which counts one for each particle.</summary>
public sealed class UI_CurrencyFlyoutExtension : UI_FlyoutTemplateExtension
{
    public string currencyType = "";

    /// <summary>Particles of the present flight that the counter has counted.</summary>
    int countedParticles;

    /// <summary>Aims at the counter of coins or of stars; any other code changes nothing.</summary>
    public void SetCurrencyType(string _currencyCode)
    {
        if (_currencyCode is not (PNL_Currency.Coins or PNL_Currency.Stars)) return;
        currencyType = _currencyCode;
        EndTarget = PNL_Currency.Instance.GetCurrencyContainer(_currencyCode);
        // Only stars have a template for this.
        if (_currencyCode == PNL_Currency.Coins) EngineLog.Error("Need to set up a way to get the correct sprite for all currency flyouts");
    }

    public void SetCurrencyAmount(int _particleDestroyedCount, int _amount)
    {
        if (currencyType == "") EngineLog.Info("Currency type string is null for a currency flyout extension: " + Name);
        else PNL_Currency.AddCurrencyAmount(currencyType, _particleDestroyedCount - countedParticles);
        countedParticles = _particleDestroyedCount < _amount ? _particleDestroyedCount : 0;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        AddToOnFlyoutDestroyed(SetCurrencyAmount);
        SetCurrencyType(currencyType);
    }
}
