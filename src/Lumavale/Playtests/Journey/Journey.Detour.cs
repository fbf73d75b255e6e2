using Lumavale.Engine;
using Lumavale.Outside;
using Lumavale.Screens.Hub;
using Lumavale.UI;

namespace Lumavale.Playtests;

// Visits all screens that open from the hub's bars. Each button there must do something that can be seen, or call a service, and the switches must outlast
// a restart.
public sealed partial class Journey
{
    const int MostDetours = 300;

    static readonly Wish settings = new("HubNavBar:UI_SettingsNav");

    static readonly Wish doors = new("HubNavBar:UI_SettingsNav HubNavBar:UI_ShopNav HubNavBar:UI_VenueNav Currency:*");

    /// <summary>
    /// Buttons that lead to a level, change the player or the language, or cost money. Until a star is chosen, the button that sends a rating only points at
    /// the stars.
    /// </summary>
    static readonly Wish leftAlone = new("*:PlayButton *:UI_DeleteConfirm LocalSignIn:* Languages:* Store:UI_Buy RateUs:UI_RateButtonClicked");

    /// <summary>Turns all switches of the settings, restarts the game, and turns them back.</summary>
    IEnumerable<int> TrySwitches(Playtest test)
    {
        string left = "";
        foreach (bool hasRestarted in (bool[])[false, true])
        {
            foreach (int frames in Touchable.All().Find(settings.Means)!.Click().Append(Playtest.FramesASecond)) yield return frames;
            var switches = Touchable.All().FindAll(button => button.Name == "Settings:Switch");
            if (hasRestarted && Values(switches) != left)
                test.Report($"The switches of the settings were left at {left}, and are at {Values(switches)} after a restart");
            foreach (int frames in switches.SelectMany(button => button.Click())) yield return frames;
            left = Values(switches);
            if (!hasRestarted) Restart();
            foreach (int frames in PlayOneSitting(test)) yield return frames; // back to the hub
        }

        static string Values(List<Touchable> switches) => string.Join(' ', switches.Select(button => button.Object.Get<UIToggle>()!.Value ? "on" : "off"));
    }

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
                var buttons = Touchable.All();
                var screens = Sight.OpenScreens.ToHashSet();
                var inside = buttons.FindAll(button => button.Object.GetAbove<UIPanel>() is { } panel && screens.Contains(panel));
                bool isInHub = Sight.IsHubAtRest && inside is [];
                if (isInHub && door != null) known.Add(door); // the last visit has shown nothing new
                var choices = isInHub ? buttons.Where(doors.Means) : inside.Where(button => !leftAlone.Means(button));
                // A way out comes last: once it is pressed, the other buttons are gone.
                var next = choices.Where(button => !known.Contains(NameOf(button)))
                    .MinBy(button => button.Name.Contains("Close", StringComparison.Ordinal));
                if (next == null && isInHub) break;
                if (isInHub) door = NameOf(next!);
                else if (next != null && known.Add(NameOf(next))) door = null; // something new: this door will be opened again

                EngineLog.Info($"Frame {test.Frame}, {Sight.Where}: a detour to {next?.Name ?? "Escape"}");
                string before = Impression();
                bool isChosen = next?.Object.Get<AvatarChoice>() is { SelectedMark.ActiveSelf: true };
                foreach (int frames in next?.Click() ?? Gestures.Hit(Key.Escape)) yield return frames;
                for (int waited = 0; waited < FramesForAnswer && Impression() == before; waited++) yield return 1;
                if (Impression() == before && !isChosen) test.Report($"{next?.Name ?? "Escape"} does nothing");
                else if (next?.Object.Get<UIToggle>() != null)
                    foreach (int frames in next.Click()) yield return frames; // back as it was
                yield return Playtest.FramesASecond;
            }
        }
        finally { OutsideWorld.Called -= Count; }

        static string NameOf(Touchable button) => $"{button.Name} at {button.Point:0}";

        string Impression()
        {
            var looks = Sight.OpenScreens.SelectMany(screen => screen.Object.GetAllBelow<Component>()).Select(part => part switch
            {
                TextLabel { IsOn: true } label => label.Text,
                UIImage { IsOn: true } image => image.Picture?.Key,
                UIToggle toggle => $"{toggle.Value}",
                _ => null,
            });
            string panels = string.Join(' ', UIPanel.UIPanelService.ActivePanels);
            return $"{calls} {Input.WantsText} {panels}\n{string.Join('\n', looks.OfType<string>())}";
        }
    }
}
