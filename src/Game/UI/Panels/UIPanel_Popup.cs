/*
 * Gives a popup a title and a body text that each showing can replace. The setters only store a
 * text in CurrentPopupSettings and return the popup, so calls can be chained; the ShowPopup here
 * stores both texts before it starts the showing. The labels change in ApplyPopupSettings, which
 * falls back to the ids that Init read from them.
 */
namespace Lumavale.UI;

/// <summary>A popup with a title and a text. Each showing may bring a title and a text; otherwise those of the template are shown.</summary>
public class UIPanel_Popup : UIPanel
{
    public UILocLabelBase? popupTitle;
    public UILocLabelBase? popupBodyText;

    int defaultPopupTitleLocId, defaultPopupBodyTextLocId;

    public UILocLabelBase? PopupTitle => popupTitle;

    public UILocLabelBase? PopupBody => popupBodyText;

    public UIPanel_Popup SetTitle(LocID title) => SetTitle(new LocStruct(title));

    public UIPanel_Popup SetTitle(int title) => SetTitle(new LocID(title));

    public UIPanel_Popup SetTitle(LocStruct title)
    {
        CurrentPopupSettings.TitleLocStruct = title;
        return this;
    }

    public UIPanel_Popup SetBodyText(LocID text, LocSubstring[]? substitutions = null) => SetBodyText(new LocStruct(text, substitutions));

    public UIPanel_Popup SetBodyText(int text, LocSubstring[]? substitutions = null) => SetBodyText(new LocID(text), substitutions);

    public UIPanel_Popup SetBodyText(LocStruct text)
    {
        CurrentPopupSettings.BodyTextLocStruct = text;
        return this;
    }

    /// <param name="onClosed">Gets the close result: "Confirm", "Cancel" or the panel's own word.</param>
    public void ShowPopup(LocStruct titleTextLocStruct, LocStruct bodyTextLocStruct, Action<string>? onClosed = null, bool clearQueue = false)
    {
        SetTitle(titleTextLocStruct).SetBodyText(bodyTextLocStruct);
        ShowPopup(onClosed, clearQueue);
    }

    public override void Init()
    {
        base.Init();
        // Must be read before Apply first changes the label, or one showing's own text would
        // become the default of later ones.
        if (popupTitle.Exists()) defaultPopupTitleLocId = popupTitle.AssignedLocID;
        if (popupBodyText.Exists()) defaultPopupBodyTextLocId = popupBodyText.AssignedLocID;
    }

    protected override void ApplyPopupSettings(PopupSettings settings)
    {
        Apply(settings.TitleLocStruct, popupTitle, defaultPopupTitleLocId, nameof(popupTitle));
        Apply(settings.BodyTextLocStruct, popupBodyText, defaultPopupBodyTextLocId, nameof(popupBodyText));
    }

    void Apply(LocStruct? text, UILocLabelBase? label, int otherwise, string field)
    {
        // An id of 0 counts as no text, just like null, so SetTitle(0) brings back the template's
        // title.
        if (text is { } own && own.locId is { locId: not 0 })
        {
            // A missing label is accepted only while there is no own text to show.
            if (!label.Exists()) throw new InvalidOperationException($"Field '{field}' has not been assigned on popup '{Object.Name}'");
            label.Set(own);
        }
        else if (label.Exists()) label.Set(otherwise);
    }
}
