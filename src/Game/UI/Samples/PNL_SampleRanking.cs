/*
 * Computes each row of a ranking from its number alone, so no player data is stored. OnInit gives
 * the list its row height and Fill, and OnTurnOn then starts it with the number of rows.
 */
using System.Globalization;

namespace Lumavale.UI;

/// <summary>An example: a ranking of a thousand players in a pooled list.</summary>
public sealed class PNL_SampleRanking : UIPanel_Popup
{
    /// <summary>
    /// Own is a row counted from 0, so the highlighted player has place 42.
    /// </summary>
    const int Players = 1000, Own = 41;

    public required PooledScroller list;
    public Picture[] avatars = [];
    public required Picture plainRow, ownRow;

    protected override void OnInit()
    {
        list.OnHeight += _ => 132;
        list.OnFill = Fill;
    }

    protected override void OnTurnOn() => list.InitData(Players);

    void Fill(int row, SceneObject item)
    {
        item.Get<UIImage>()!.Picture = row == Own ? ownRow : plainRow;
        // Needs at least one avatar. With 10 avatars, rows 0, 1 and 2 get pictures 0, 7 and 4.
        item.FindDeep("Picture")!.Get<UIImage>()!.Picture = avatars[row * 7 % avatars.Length];
        Say(item, "Place", (row + 1).ToString(CultureInfo.InvariantCulture));
        Say(item, "Name", RandomNameGenerator.GetRandomNameNew(row));
        // Falls by 37 a row, from 37,000 in row 0 to 37 in row 999.
        Say(item, "Score", ((Players - row) * 37).ToString("N0", CultureInfo.InvariantCulture));
    }

    static void Say(SceneObject item, string label, string text) => item.Find(label)!.Get<TextLabel>()!.Text = text;
}
