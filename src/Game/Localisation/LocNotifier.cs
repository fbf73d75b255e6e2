namespace Lumavale.Localisation;

/// <summary>Steps through the languages. Buttons can call its methods.</summary>
public sealed class LocNotifier : Component
{
    public void ChangeToNextLanguage() => ChangeLanguage(increase: true);

    public void ChangeToPreviousLanguage() => ChangeLanguage(increase: false);

    public void ChangeLanguage(bool increase) => ChangeLanguage((int)LocManager.CurrentLanguage + (increase ? 1 : -1));

    /// <summary>Shows the language with this number. After the last language comes the first, and before the first the last.</summary>
    public void ChangeLanguage(int language)
    {
        int count = LocManager.AllLocLanguages.Count;
        if (language >= count) language = 0;
        else if (language < 0) language = count - 1;
        LocManager.SetLanguage((LocLanguages)language);
    }
}
