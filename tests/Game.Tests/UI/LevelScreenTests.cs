using System.Numerics;
using Lumavale.Match3.View;

namespace Lumavale.Tests;

/// <summary>The screen around a board, in the game as it starts.</summary>
public sealed class LevelScreenTests : GameTest
{
    readonly PNL_Match3 screen;

    public LevelScreenTests()
    {
        ContentFolders.Open();
        var place = new SceneObject("Test level");
        Scenes.Keep(place);
        place.Add<Match3TestLevel>().TestLevel = Assets.Load<Match3Level>("levels/main/001");
        Scenes.Load(Assets.Load<SceneObject>("framework/first-scene"));
        for (int i = 0; i < 1000 && FSM_Match3.FSM is not { CurrentState.Name: "PlayLevel" }; i++) Step();
        Step(60);
        // The square belongs to the program, which is not here.
        Assert.All(TakeErrors(), error => Assert.Contains("FSM_Square", error));
        screen = (PNL_Match3)Service.Get<UIPanelService>().GetPanel(Match3PanelIDs.MainPanel);
    }

    static string? InHand => Service.Get<Match3BoosterService>().EnabledBooster;

    [Fact]
    public void A_booster_is_held_until_a_finger_lifts_and_the_glove_until_it_lifts_off_the_board()
    {
        var (hammer, cell, beside) = (screen.HammerBtn, Place(new(3, 3)), new Vector2(5, 5));
        var glove = hammer.Object.Parent!.Find("Glove")!.Get<UI_M3_Play_BoosterBtn>()!;
        Take(hammer);
        Assert.Equal(("Hammer", true, false), (InHand, hammer.InHand.ActiveSelf, hammer.Owned.ActiveSelf));
        Take(glove); // one at a time
        Assert.Equal("Hammer", InHand);
        Touch(beside);
        Assert.Equal((null, false, true), (InHand, hammer.InHand.ActiveSelf, hammer.Owned.ActiveSelf));

        Take(glove);
        Touch(cell);
        Assert.Equal("Glove", InHand);
        Touch(beside);
        Assert.Null(InHand);

        Service.Get<IGameMatch3Service>().Match3Api.ConsumeBoosters(["Glove", "Glove", "Glove"], "all");
        Take(glove);
        Assert.Equal((null, true, "None left"), (InHand, glove.Tooltip.Object.IsActive, glove.TooltipText.Get<TextLabel>()!.Text));
    }

    static Vector2 Place(BoardPosition cell) => Camera.Main!.ToScreen(Service.Get<Match3Service>().BoardUI!.BoardToWorldPosition(cell));

    static void Take(UI_M3_Play_BoosterBtn button)
    {
        UIEvents.Submit(button.Object);
        Step(30);
    }

    static void Touch(Vector2 place)
    {
        Input.Press(place);
        Step(5);
        Input.Release(place);
        Step(30);
    }
}
