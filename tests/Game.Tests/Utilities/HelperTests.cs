/*
 * Checks the small helpers for text, lists, arrays and state machines, mostly with one row or
 * assertion for each edge case. The text helpers are tried with nested and unpaired brackets, the
 * collections with duplicates, null and nothing to do. The state machines are given states that
 * write down their calls, because the order of leaving and entering is what they promise.
 */
using Lumavale.Tests;

namespace Lumavale.Utilities;

public class HelperTests : GameTest
{
    /// <summary>
    /// A pair goes together with all that is nested in it. A bracket without a partner stays,
    /// whether it opens or closes.
    /// </summary>
    [Theory]
    [InlineData("a(b(c)d)e(f", "ae(f")]
    [InlineData(")a(b)", ")a")]
    public void Tags_are_removed_whole(string text, string expected) => Assert.Equal(expected, text.RemoveInsideTag('(', ')'));

    /// <summary>
    /// The innermost pair is rewritten first and its result becomes part of the outer text:
    /// "b&lt;c&gt;" turns into "bC" and then "BC". An empty pair gives an empty text, and brackets
    /// in the wrong order are no pair.
    /// </summary>
    [Theory]
    [InlineData("say <hello> <b<c>>", "say HELLO BC")]
    [InlineData("<<>a>", "A")]
    [InlineData("a> <b", "a> <b")]
    public void Tags_are_rewritten_from_the_inside(string text, string expected) =>
        Assert.Equal(expected, text.ModifyTags('<', '>', inner => inner.ToUpperInvariant()));

    /// <summary>
    /// The dots are at 4, 8 and 15, but the one at 15 is inside brackets. Counting from the end,
    /// the first is at 8, the second at 4, and there is no third.
    /// </summary>
    [Theory]
    [InlineData("Game.Hub.Menu(a.b)", 2, 4)]
    [InlineData("Game.Hub.Menu(a.b)", 1, 8)]
    [InlineData("Game.Hub.Menu(a.b)", 3, -1)]
    public void Characters_inside_tags_do_not_count(string text, int occurrence, int expected) =>
        Assert.Equal(expected, text.FindLastIndexNotInsideTag('.', "{(<", "})>", occurrence: occurrence));

    /// <summary>
    /// Duplicates count: "aab" and "abb" have the same letters and length, but not the same number
    /// of each.
    /// </summary>
    [Theory]
    [InlineData("aab", "abb", false)]
    [InlineData("aba", "aab", true)]
    [InlineData("ab", "aab", false)]
    [InlineData("", "", true)]
    public void Lists_are_compared_without_order(string first, string second, bool equal) =>
        Assert.Equal(equal, first.ToList().UnorderedEquals(second.ToList()));

    [Fact]
    public void A_shuffle_draws_one_number_for_each_place_but_the_first()
    {
        RandomStream random = RandomStream.FromSeed(7);
        RandomStream expected = RandomStream.FromSeed(7);
        var list = Enumerable.Range(0, 6).ToList();
        list.Shuffle(random);

        int[] replayed = [0, 1, 2, 3, 4, 5];
        for (int n = 6; n >= 2; n--)
        {
            // Scales a 32-bit draw to 0 up to n - 1: with n = 6, a draw of 0x80000000 gives 3. Any
            // other formula or order of draws would change the result for a given seed.
            int k = (int)((ulong)expected.NextUInt() * (uint)n >> 32);
            (replayed[k], replayed[n - 1]) = (replayed[n - 1], replayed[k]);
        }
        Assert.Equal(replayed, list);
        Assert.Equal(expected.State, random.State);

        // A list of one has nothing to swap and must leave the stream untouched.
        new List<int> { 1 }.Shuffle(random);
        Assert.Equal(expected.State, random.State);
    }

    [Fact]
    public void Arrays_grow_and_shrink_as_new_ones()
    {
        string[] names = ["a", "b", "a"];
        // Only the first "a" goes, and into a new array; the calls below still find all three
        // names in the old one.
        Assert.Equal(["b", "a"], names.Remove("a"));
        Assert.Same(names, names.Remove("c"));
        Assert.Same(names, names.Remove(null!));
        Assert.Equal(["x"], ((string[]?)null).Add("x"));
        Assert.Empty(((string[]?)null).Remove("x"));
    }

    [Fact]
    public void A_directed_machine_stays_where_it_is_when_a_state_is_missing()
    {
        var told = new List<string>();
        // Both days share this one object, so the change to Monday moves the enum while the
        // machine sees no new state. The single "enter" dates from construction.
        var shared = new SimpleState(_ => told.Add("enter"), null, _ => told.Add("exit"));
        var machine = new EnumDirectedStateMachine<DayOfWeek>(
            DayOfWeek.Sunday, new Dictionary<DayOfWeek, SimpleState> { [DayOfWeek.Sunday] = shared, [DayOfWeek.Monday] = shared });

        machine.ChangeState(DayOfWeek.Monday); // the same state, which is neither left nor entered again
        Assert.Equal(DayOfWeek.Monday, machine.CurrentEnumState);
        machine.ChangeState(DayOfWeek.Friday);
        Assert.Equal(["enter"], told);
        Assert.Equal("Tried to switch to state [Friday]. But this state is undefined. Remaining in state [Monday].", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void An_exit_that_changes_the_state_has_its_way()
    {
        var told = new List<string>();
        var last = new SimpleState(_ => told.Add("enter last"));
        var middle = new SimpleState(_ => told.Add("enter middle"), null, _ => told.Add("exit middle"));
        var machine = new SimpleStateMachine(new SimpleState(null, null, m => m.ChangeState(last)));

        // The machine already holds middle when the first state's exit asks for last. The inner
        // change therefore leaves middle, which was never entered, and enters last; back in the
        // outer change, last is entered once more.
        machine.ChangeState(middle);
        // Each of the two changes enters the state that is current by then.
        Assert.Equal(["exit middle", "enter last", "enter last"], told);
        Assert.Same(middle, machine.PreviousState);
    }
}
