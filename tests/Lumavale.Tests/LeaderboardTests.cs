using Lumavale.Engine;
using Lumavale.Localisation;
using Lumavale.Screens.Hub;

namespace Lumavale.Tests;

public class LeaderboardTests : GameTest
{
    [Fact]
    public void The_players_own_line_is_always_in_sight_and_leads_to_its_place()
    {
        Assert.True(ContentFolders.Open());
        new SceneObject("Camera").Add<Camera>();
        new SceneObject("Texts").Add<LocManager>();
        var canvas = new SceneObject("Canvas");
        canvas.Add<UICanvas>();
        var panel = Assets.Load<SceneObject>("panels/Leaderboard").Instantiate(canvas, active: false).Get<PNL_Leaderboard>()!;
        int own = 500;
        panel.Load = () => Task.FromResult<IReadOnlyList<RankingEntry>>([.. Enumerable.Range(0, 1000).Select(place => new RankingEntry($"{place}", 0, place, place == own))]);
        panel.Init();
        panel.Show();
        Step(60);
        Assert.StartsWith("0 1 2 3 4 5 6 7 500", Seen());
        Assert.False(panel.List.Object.GetBelow<RankingRow>()!.PlayerName.IsRich);

        Press();
        Step(60);
        Assert.Contains("499 500", Seen());
        own = 2;
        StepUntil(panel.Refresh());
        Step(60);
        Assert.Equal("0 1 2 3 4 5 6 7 8", Seen());

        // The list asks for the layout as it comes on, before the ribbon does.
        var ribbon = panel.Object.FindDeep("Ribbon")!.Rect!;
        var place = ribbon.WorldBounds;
        panel.Hide();
        Step(60);
        panel.Show();
        Step(60);
        Assert.Equal(place, ribbon.WorldBounds);

        // The own name once: in its place an ordinary line lies below it.
        string Seen() => string.Join(" ", panel.List.Object.GetAllBelow<RankingRow>()
            .Where(row => row.Object.Rect!.WorldBounds.Overlaps(panel.List.Object.Rect!.WorldBounds))
            .OrderByDescending(row => row.Object.Rect!.WorldBounds.Top)
            .Select(row => row.PlayerName.Text).Distinct());

        void Press() => panel.List.Object.GetAllBelow<UIButton>().Single().Press();
    }
}
