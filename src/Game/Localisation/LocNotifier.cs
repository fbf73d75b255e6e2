namespace Lumavale.Localisation;

/// <summary>Steps through the languages; for controls that an author binds to it.</summary>
public sealed class LocNotifier : Component
{
    public void ChangeToNextLanguage() => ChangeLanguage(increase: true);

    public void ChangeToPreviousLanguage() => ChangeLanguage(increase: false);

    public void ChangeLanguage(bool increase) => ChangeLanguage((int)LocManager.CurrentLanguage + (increase ? 1 : -1));

    /// <summary>Begins anew behind the last language, and before the first.</summary>
    public void ChangeLanguage(int language)
    {
        int count = LocManager.AllLocLanguages.Count;
        LocManager.SetLanguage((LocLanguages)(language >= count ? 0 : language < 0 ? count - 1 : language));
    }
}
