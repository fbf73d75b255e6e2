namespace Lumavale.Screens.Hub;

/// <summary>The languages that a player can choose, each under its own name. A tap changes every text at once, and closes the list.</summary>
public sealed class PNL_Languages : UIPanel
{
    readonly Dictionary<LocLanguages, SceneObject> ticks = [];

    /// <summary>A button with an Icon, a Label and a Tick; it is off.</summary>
    public required SceneObject Line { get; set; }

    public static Picture IconOf(LocLanguages language) => Assets.Load<Picture>($"icons/language-{LocLanguagesInfo.CultureVariantIds[language]}");

    protected override void OnInit()
    {
        foreach (var language in LocLanguagesInfo.EnabledLanguages)
        {
            var line = Line.Instantiate(Line.Parent);
            line.Name = language.ToString();
            line.Find("Icon")!.Get<UIImage>()!.Picture = IconOf(language);
            line.Find("Label")!.Get<UILocLabelTextMesh>()!.SetTextDirectly(LocManager.GetTextViaLocHashID(new LocStruct("Settings_LanguageName"), language));
            line.Get<UIButton>()!.OnClick.Add(() => Choose(language));
            line.SetActive(true);
            ticks[language] = line.Find("Tick")!;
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
