using Lumavale.Outside.Forms;

namespace Lumavale.Screens.Hub;

/// <summary>Takes the place of a web page. As a form, its answers are its switches and fields, by the names of the lines they stand in.</summary>
public sealed class PNL_OwnPage : UIPanel
{
    [NotAuthored]
    public IReadOnlyDictionary<string, string>? Known { get; set; }

    public async Task UI_Submit()
    {
        var answers = new Dictionary<string, string>(Known ?? new Dictionary<string, string>());
        foreach (var box in Object.GetAllBelow<UIToggle>()) answers[box.Object.Parent!.Name] = box.Value ? "yes" : "no";
        foreach (var field in Object.GetAllBelow<UIInput>()) answers[field.Object.Name] = field.Text;
        SetInteractable(false);
        try
        {
            if (await LocalForms.Submit(PanelId.ToString(), answers)) UI_ClosePopup_Confirm();
            else await AsyncCall.ShowErrorPopup(new LocID("Page_NotKept"));
        }
        finally { SetInteractable(true); }
    }

    protected override void OnTurnOn()
    {
        foreach (var box in Object.GetAllBelow<UIToggle>()) box.Show(false);
        foreach (var field in Object.GetAllBelow<UIInput>()) field.Text = "";
    }
}
