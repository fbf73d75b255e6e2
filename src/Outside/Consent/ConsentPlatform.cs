namespace Lumavale.Outside.Consent;

/// <summary>Asks every player, whatever their region, and keeps the answer in the preferences. The game provides the form.</summary>
public sealed class ConsentPlatform : IConsentPlatform
{
    const string RequirementKey = "Consent.Requirement", StatisticsKey = "Consent.Statistics", AdvertsKey = "Consent.Adverts";
    const float SecondsToAnswer = 8;
    const int NoAnswer = 2, FormIsOpen = 3; // error codes

    public static IConsentPlatform Current { get; set; } = new ConsentPlatform();

    /// <summary>Shows the form with the choice so far, and gives the new one.</summary>
    public static Func<ConsentChoice, Task<ConsentChoice>>? Form { get; set; }

    public PrivacyOptionsRequirement PrivacyOptions => (PrivacyOptionsRequirement)Preferences.GetInt(RequirementKey);

    public ConsentChoice Choice => PrivacyOptions == PrivacyOptionsRequirement.NotRequired
        ? new ConsentChoice(Statistics: true, PersonalAdverts: true)
        : new ConsentChoice(Preferences.GetInt(StatisticsKey) == 1, Preferences.GetInt(AdvertsKey) == 1);

    public bool CanRequestAds => PrivacyOptions == PrivacyOptionsRequirement.NotRequired || Preferences.Has(StatisticsKey); // the player has answered

    public bool IsShowingForm { get; private set; }

    /// <summary>Keeps an answer as if the form had given it.</summary>
    public static void Answer(ConsentChoice choice)
    {
        Preferences.Set(StatisticsKey, choice.Statistics ? 1 : 0);
        Preferences.Set(AdvertsKey, choice.PersonalAdverts ? 1 : 0);
        Preferences.Save();
    }

    public async Task<ConsentError?> Update(bool? mustAsk = null)
    {
        if (!await OutsideWorld.Reach("Consent.Update", SecondsToAnswer)) return new ConsentError(NoAnswer, "The consent service can't be reached");
        Preferences.Set(RequirementKey, (int)(mustAsk == false ? PrivacyOptionsRequirement.NotRequired : PrivacyOptionsRequirement.Required));
        return null;
    }

    public async Task<ConsentError?> LoadAndShowConsentFormIfRequired() => CanRequestAds ? null : await ShowPrivacyOptionsForm();

    public async Task<ConsentError?> ShowPrivacyOptionsForm()
    {
        if (!await OutsideWorld.Reach("Consent.LoadForm", SecondsToAnswer) || Form == null) return new ConsentError(NoAnswer, "The form can't be loaded");
        if (IsShowingForm) return new ConsentError(FormIsOpen, "A form is being shown already");
        IsShowingForm = true;
        try { Answer(await Form(Choice)); }
        finally { IsShowingForm = false; }
        return null;
    }

    public void Reset()
    {
        foreach (string key in (string[])[RequirementKey, StatisticsKey, AdvertsKey]) Preferences.Delete(key);
    }

    [BeforeFirstScene]
    static void Begin() => Current = new ConsentPlatform();
}
