using System.Numerics;
using Lumavale.Engine;
using Lumavale.Localisation;
using Lumavale.UI;

namespace Lumavale;

/// <summary>All that a panel can look like in one picture: a row for each sample, a column for each language, on screens of 9:16, 9:21 and 3:4.</summary>
static class PanelSheet
{
    const int Height = 800, Gap = 12, Caption = 36;
    const string Layer = "Sheet";

    static readonly (LocLanguages Language, int Width)[] columns =
        [(LocLanguages.English, 450), (LocLanguages.French, 343), (LocLanguages.German, 600), (LocLanguages.Italian, 450), (LocLanguages.Spanish, 450)];

    public static async Task Save(PanelSample[] samples, string file)
    {
        var size = new Vector2(Gap + columns.Sum(column => column.Width + Gap), samples.Length * (Caption + Height) + Gap);
        var sheet = new SceneObject("Sheet") { Layer = Layer, ActiveSelf = false };
        Scenes.Keep(sheet); // the first state of the game may still be loading its scene
        var playersLanguage = LocManager.CurrentLanguage;
        try
        {
            foreach (var (row, sample) in samples.Index())
            {
                float left = Gap, top = row * (Caption + Height);
                foreach (var (language, width) in columns)
                {
                    // Opened anew: some texts are put together only then.
                    LocManager.SetLanguage(language);
                    Display.OpenMemory(width, Height);
                    await sample.Open();
                    await SaveFrame(file);
                    var sprite = Place("Screen", left + width / 2f, top + Caption + Height / 2f).Add<Sprite>();
                    (sprite.Picture, sprite.Size) = (Picture.Read(File.ReadAllBytes(file)), new Vector2(width, Height) / Picture.PixelsPerUnit);
                    var label = Place("Caption", left + width / 2f, top + Caption / 2f).Add<TextLabel>();
                    (label.Text, label.Size, label.Color) = ($"{sample.Name} {language}", 22, Color.White);
                    await sample.Close();
                    UIPanel.UIPanelService.HideAll(); // what the sample has put behind its panel
                    left += width + Gap;
                }
            }
            var camera = sheet.Add<Camera>();
            (camera.Size, camera.Depth, camera.Background, camera.Layers) = (size.Y / 2 / Picture.PixelsPerUnit, float.MaxValue, Color.Parse("#2A2D4A"), [Layer]);
            Display.OpenMemory((int)size.X, (int)size.Y);
            sheet.SetActive(true);
            await SaveFrame(file);
        }
        finally
        {
            sheet.Destroy();
            LocManager.SetLanguage(playersLanguage);
        }

        SceneObject Place(string name, float x, float y) => new(name, sheet) { LocalPosition = new Vector2(x - size.X / 2, size.Y / 2 - y) / Picture.PixelsPerUnit };
    }

    static async Task SaveFrame(string file)
    {
        await Picture.WhenRead();
        await Wait.NextFrame();
        await Wait.At(FramePoint.EndOfFrame);
        Display.Save(file);
    }
}
