using Lumavale.Engine;
using Lumavale.Outside;
using Lumavale.Screens.Hub;
using Lumavale.UI;

namespace Lumavale.Playtests;

// What the way doesn't lead to: the settings, the profile, and all that opens from there. Each button must do something that can be seen or heard of.
public sealed partial class Journey
{
    const int MostDetours = 300;

    static readonly Wish doors = new("HubNavBar:UI_SettingsNav Currency:UI_AvatarButtonClicked");

    /// <summary>They would make another player of this one, or one of another tongue; and the request to rate only hints at its stars.</summary>
    static readonly Wish leftAlone = new("*:UI_DeleteConfirm LocalSignIn:* Languages:* RateUs:UI_RateButtonClicked");

    IEnumerable<int> MakeDetours(Playtest test)
    {
        var known = new HashSet<string>();
        string? door = null;
        int calls = 0;
        void Count(string call) => calls++;
        OutsideWorld.Called += Count;
        try
        {
            for (int steps = 0; steps < MostDetours; steps++)
            {
                bool isInHub = Sight.IsHubAtRest;
                if (isInHub && door != null) known.Add(door); // unless the last visit has shown something new
                // A way out comes last: nothing behind it can be pressed.
                var next = Touchable.All().Where(button => (isInHub ? doors.Means(button) : !leftAlone.Means(button) && Sight.OpenScreens.Contains(button.Object.GetAbove<UIPanel>())) && !known.Contains(NameOf(button)))
                    .MinBy(button => button.Name.Contains("Close", StringComparison.Ordinal));
                if (next == null && isInHub) break;
                if (isInHub) door = NameOf(next!);
                else if (next != null && known.Add(NameOf(next))) door = null;

                EngineLog.Info($"Frame {test.Frame}, {Sight.Where}: a detour to {next?.Name ?? "Escape"}");
                string before = Impression();
                bool isChosen = next?.Object.Get<AvatarChoice>() is { SelectedMark.ActiveSelf: true };
                foreach (int frames in next?.Click() ?? Gestures.Hit(Key.Escape)) yield return frames;
                for (int waited = 0; waited < FramesForAnswer && Impression() == before; waited++) yield return 1;
                if (Impression() == before && !isChosen) test.Report($"{next?.Name ?? "Escape"} does nothing");
                else if (next?.Object.Get<UIToggle>() != null)
                    foreach (int frames in next.Click()) yield return frames; // as it was
                yield return Playtest.FramesASecond;
            }
        }
        finally { OutsideWorld.Called -= Count; }

        static string NameOf(Touchable button) => $"{button.Name} at {button.Point:0}";

        string Impression() => $"{calls} {Input.WantsText} " + string.Join('\n', Sight.OpenScreens.SelectMany(screen => screen.Object.GetAllBelow<Component>()).Select(part => part switch
        {
            TextLabel { IsOn: true } label => label.Text,
            UIImage { IsOn: true } image => image.Picture?.Key,
            UIToggle toggle => $"{toggle.Value}",
            _ => null,
        }).OfType<string>().Prepend(string.Join(' ', UIPanel.UIPanelService.ActivePanels)));
    }
}
