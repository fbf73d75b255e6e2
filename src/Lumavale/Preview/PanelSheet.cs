using System.Numerics;
using Lumavale.Engine;
using Lumavale.Localisation;
using Lumavale.UI;

namespace Lumavale;

/// <summary>All that a panel can look like in one picture: a row for each sample, a column for each screen, and another language on each.</summary>
static class PanelSheet
{
    /// <summary>In pixels: the space around each screen, and the height of the line above it.</summary>
    const int Gap = 12, Caption = 36;

    const string Layer = "Sheet";

    [Option("Sizes of the screens for --panel-pictures, in place of 9:16, 9:21 and 3:4: 1280x720,2560x1080")]
    internal static PixelSize[] PanelSizes = [new(450, 800), new(343, 800), new(600, 800), new(450, 800), new(450, 800)]; // as many as there are languages

    public static async Task Save(PanelSample[] samples, string file)
    {
        int height = PanelSizes.Max(screen => screen.Height);
        var size = new Vector2(Gap + PanelSizes.Sum(screen => screen.Width + Gap), samples.Length * (Caption + height) + Gap);
        var sheet = new SceneObject("Sheet") { Layer = Layer, ActiveSelf = false };
        Scenes.Keep(sheet); // the first state of the game may still be loading its scene
        var playersLanguage = LocManager.CurrentLanguage;
        try
        {
            foreach (var (row, sample) in samples.Index())
            {
                float left = Gap;
                float top = row * (Caption + height);
                foreach (var (column, screen) in PanelSizes.Index())
                {
                    var language = LocLanguagesInfo.EnabledLanguages[column % LocLanguagesInfo.EnabledLanguages.Count];
                    // The panel is opened again for each picture, because some texts are put together only then.
                    LocManager.SetLanguage(language);
                    Display.OpenMemory(screen.Width, screen.Height);
                    await Wait.NextFrame(); // the canvases take that size
                    await sample.Open();
                    await SaveFrame(file); // the whole sheet replaces it at the end
                    var sprite = Place("Screen", left + screen.Width / 2f, top + Caption + screen.Height / 2f).Add<Sprite>();
                    sprite.Picture = Picture.Read(File.ReadAllBytes(file));
                    sprite.Size = (Vector2)screen / Picture.PixelsPerUnit;
                    var label = Place("Caption", left + screen.Width / 2f, top + Caption / 2f).Add<TextLabel>();
                    label.Text = $"{sample.Name} {language}";
                    label.Size = 22;
                    label.Color = Color.White;
                    await sample.Close();
                    UIPanel.UIPanelService.HideAll(); // hides what the sample has put behind its panel
                    left += screen.Width + Gap;
                }
            }
            var camera = sheet.Add<Camera>();
            camera.Size = size.Y / 2 / Picture.PixelsPerUnit;
            camera.Depth = float.MaxValue;
            camera.Background = Color.Parse("#2A2D4A");
            camera.Layers = [Layer];
            Display.OpenMemory((int)size.X, (int)size.Y);
            sheet.SetActive(true);
            await SaveFrame(file);
        }
        finally
        {
            sheet.Destroy();
            LocManager.SetLanguage(playersLanguage);
        }

        SceneObject Place(string name, float x, float y) =>
            new(name, sheet) { LocalPosition = new Vector2(x - size.X / 2, size.Y / 2 - y) / Picture.PixelsPerUnit };
    }

    static async Task SaveFrame(string file)
    {
        await Picture.WhenRead();
        await Wait.NextFrame();
        await Wait.At(FramePoint.EndOfFrame);
        Display.Save(file);
    }
}
