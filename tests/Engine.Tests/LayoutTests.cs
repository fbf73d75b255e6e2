using System.Numerics;
using Lumavale.Engine;

namespace Lumavale.Tests;

public class LayoutTests : GameTest
{
    /// <summary>A text of square letters that wraps at the width it has.</summary>
    public sealed class Letters : Component, ILayoutContent
    {
        public int Count { get; set { field = value; if (IsOn) UILayout.ContentChanged(Object); } }

        public float Measure(int axis) => axis == 0 ? Count * 10 : MathF.Ceiling(Count * 10 / Object.Rect!.Size.X) * 10;
    }

    [Fact]
    public void A_column_grows_with_a_text_that_wraps_and_follows_every_change()
    {
        Author(("bubble", """
            <Rect Name="Bubble" Pivot="0.5 1" Size="120 0">
              <UIColumn Align="stretch-x top" Padding="10" Spacing="5"/>
              <UIFit Height="true"/>
              <Rect Name="Line">
                <UIRow Align="left stretch-y"/>
                <UIFit Height="true"/>
                <Rect Name="Icon" Size="20 10"/>
                <Rect Name="Text"><UILayoutElement Share="1"/><UIFit Height="true"/><Letters Count="16"/></Rect>
              </Rect>
              <Rect Name="Button" Size="0 30"/>
            </Rect>
            """));

        var bubble = Assets.Load<SceneObject>("bubble").Instantiate();
        UIRect Part(string path) => bubble.Find(path)!.Rect!;
        Step();
        Assert.Equal(new Vector2(80, 20), Part("Line/Text").Size);
        Assert.Equal(new Vector2(100, 20), Part("Line").Size);
        Assert.Equal(new Vector2(100, 30), Part("Button").Size);
        Assert.Equal(new Vector2(0, -50), Part("Button").Object.Position);
        Assert.Equal(75, bubble.Rect!.Size.Y);

        Part("Line/Text").Get<Letters>()!.Count = 25;
        Step();
        Assert.Equal(95, bubble.Rect.Size.Y);
        Part("Line/Icon").Object.SetActive(false);
        Step();
        Assert.Equal((100, 30), (Part("Line/Text").Size.X, Part("Line/Text").Size.Y));
        bubble.Rect.SizeDelta = new Vector2(70, 0);
        Step();
        Assert.Equal(10 + 50 + 5 + 30 + 10, bubble.Rect.Size.Y);
    }

    [Fact]
    public void Rows_may_be_moved_by_hand_while_their_layout_is_off()
    {
        var list = new SceneObject("list").Add<UIRect>();
        list.SizeDelta = new Vector2(100, 300);
        var column = list.Object.Add<UIColumn>();
        column.Align = Anchors.Parse("stretch-x top");
        var rows = Enumerable.Range(0, 3).Select(_ => new SceneObject("row", list.Object).Add<UIRect>()).ToArray();
        foreach (var row in rows) row.SizeDelta = new Vector2(0, 50);
        UILayout.Now();
        Assert.Equal([-25, -75, -125], rows.Select(r => r.AnchoredPosition.Y));

        column.Enabled = false;
        rows[0].AnchoredPosition += new Vector2(0, -90);
        Step();
        Assert.Equal(-115, rows[0].AnchoredPosition.Y);
        rows[0].Object.SiblingIndex = 2;
        column.Enabled = true;
        Step();
        Assert.Equal([-125, -25, -75], rows.Select(r => r.AnchoredPosition.Y));
    }

    [Theory]
    [InlineData(0, 330, "0 0, 110 0, 220 0, 0 60, 110 60")]
    [InlineData(2, 330, "0 0, 110 0, 0 60, 110 60, 0 120")]
    [InlineData(0, 90, "0 0, 0 60, 0 120, 0 180, 0 240")]
    public void A_grid_breaks_its_rows(int columns, float width, string expected)
    {
        var rect = new SceneObject("grid").Add<UIRect>();
        rect.SizeDelta = new Vector2(width, 400);
        var grid = rect.Object.Add<UIGrid>();
        grid.Columns = columns;
        grid.CellSize = new Vector2(100, 50);
        grid.Spacing = new Vector2(10);
        grid.Align = Anchors.Parse("top-left");
        var cells = Enumerable.Range(0, 5).Select(_ => new SceneObject("cell", rect.Object).Add<UIRect>()).ToArray();
        Step();
        Assert.Equal(expected, string.Join(", ", cells.Select(c => $"{c.AnchoredPosition.X - 50} {-c.AnchoredPosition.Y - 25}")));
    }
}
