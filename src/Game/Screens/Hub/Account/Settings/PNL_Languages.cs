namespace Lumavale.Screens.Hub;

/// <summary>The languages that a player can choose, each named in itself. A tap changes every text at once, and closes the list.</summary>
public sealed class PNL_Languages : UIPanel
{
    readonly Dictionary<LocLanguages, SceneObject> ticks = [];

    /// <summary>The template of a line. It is inactive, and its copies are its siblings.</summary>
    public required LanguageLine Line { get; set; }

    public static Picture IconOf(LocLanguages language) => Assets.Load<Picture>($"icons/language-{LocLanguagesInfo.CultureVariantIds[language]}");

    protected override void OnInit()
    {
        foreach (var language in LocLanguagesInfo.EnabledLanguages)
        {
            var line = Line.Object.Instantiate(Line.Object.Parent).Get<LanguageLine>()!;
            line.Object.Name = language.ToString();
            line.Icon.Picture = IconOf(language);
            line.Label.SetTextDirectly(LocManager.GetTextViaLocHashID(new LocStruct("Settings_LanguageName"), language));
            line.Button.OnClick.Add(() => Choose(language));
            line.Object.SetActive(true);
            ticks[language] = line.Tick;
        }
    }

    protected override void OnTurnOn() => ShowTick();

    void Choose(LocLanguages language)
    {
        LocManager.SetLanguage(language);
        ShowTick();
        UI_ClosePopup_Confirm();
    }

    void ShowTick()
    {
        foreach (var (language, tick) in ticks) tick.SetActive(language == LocManager.CurrentLanguage);
    }
}
