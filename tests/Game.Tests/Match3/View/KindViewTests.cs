namespace Lumavale.Match3.View;

/// <summary>The kinds of the game's levels on the screen. The fixture fails with every error of a view.</summary>
public class KindViewTests : LevelTest
{
    /// <summary>Both bottles are red and fire to the left. S lacks two pieces and drinks first; T lacks five.</summary>
    [Fact]
    public void A_bottle_shows_what_it_lacks_after_each_piece_of_its_colour()
    {
        using var played = new PlayedBoard(Author("""
            TurnCount="9"><Legend><Item Key="S" Value="kinds/soda-bottle/bottle Left/Red/2/1"/><Item Key="T" Value="kinds/soda-bottle/bottle Left/Red/5/2"/></Legend><Board>
            r g r b r g
            S _ g T _ b
            </Board>
            """));
        Rest(played);
        var labels = new[] { 0, 3 }.Select(x => played.ViewOf(played[x, 1]).SceneObject!.GetBelow<TextLabel>()!).ToArray();
        foreach (var (colour, shown) in new[] { (TileColour.Green, "2, 5"), (TileColour.Red, "1, 5"), (TileColour.Red, "0, 5"), (TileColour.Red, "0, 4") })
        {
            played.Board.AllTiles.OfType<StandardColour_Tile>().First(piece => piece.Colour == colour && piece.State == TileState.AtRest).Damage(1, played.Board);
            Step(5);
            Assert.Equal(shown, string.Join(", ", labels.Select(label => label.Text)));
        }
    }

    [Fact]
    public void Mailboxes_send_one_letter_after_the_other_and_close_after_the_last()
    {
        using var played = new PlayedBoard(Author("""
            TurnCount="9"><Goals><CollectTiles_Goal Targets="kinds/mailbox/kind 3"/></Goals><Legend><Item Key="M" Value="kinds/mailbox/mailbox"/></Legend><Board>
            r g r b
            M b g M
            </Board>
            """));
        int letters = 0;
        EventManager.Listen<MailboxLetterReleasedEvent>((_, _) => letters++);
        Rest(played);
        for (int hit = 0; hit < 4; hit++) played.Board.Damage((0, 1), 1);
        Step(30);
        Assert.Equal(1, letters);
        Step(120);
        Assert.Equal(3, letters);
        foreach (int x in new[] { 0, 3 }) Assert.Equal("Closed", played.ViewOf(played[x, 1]).SceneObject!.Get<Animator>()!.CurrentState!.Name);
    }

    /// <summary>From now on nothing happens by itself: no new pieces come, and an emptying board is not shuffled.</summary>
    static void Rest(PlayedBoard played)
    {
        played.Board.Spawning.SpawningEnabled = false;
        played.UI.OnAllowInputPredicate.Add(() => false);
        Step(2);
    }
}
