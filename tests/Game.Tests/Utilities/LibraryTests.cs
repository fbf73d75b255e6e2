/*
 * Checks a mixed set of library parts: expressions, table import, the object pool, the consent
 * prompt and delayed callbacks. The tests hand in small lambdas or a recording component and
 * compare what was told, in which order and how often. Where time matters, nothing happens until
 * Step is called, so the steps between a request and its assertion are needed.
 */
using Lumavale.Tests;

namespace Lumavale.Utilities;

public class LibraryTests : GameTest
{
    /// <summary>
    /// The lookup answers null for every name but hp; "shielded -b" then counts as false, so NOT
    /// makes it true. With hp 5, the product comes first: 5 + 5 * 2 = 15. Text that cannot be read
    /// gives null and does not throw.
    /// </summary>
    [Theory]
    [InlineData("{hp} > 3", 4, true)]
    [InlineData("{hp} > 3 AND NOT {shielded -b}", 4, true)]
    [InlineData("{hp} + {hp} * 2", 5, 15)]
    [InlineData("1 % {hp}", 5, null)] // first tried with 0, which fails
    [InlineData("{hp", 5, null)]
    [InlineData("{ } > 1", 5, null)]
    [InlineData("", 5, null)]
    public void Expressions_are_worked_out(string text, int hp, object? expected)
    {
        new BASICStatement(text).Evaluate(out object? result, name => name == "hp" ? hp : null);
        Assert.Equal(expected, result);
    }

    [Fact]
    public void An_expression_that_fails_once_does_not_answer_with_an_old_result()
    {
        // Adding 1 lets the trial with 0 pass, as 10 % 1. The value 1 gives 10 % 2, while -1 gives
        // 10 % 0 and fails; it is asked twice because the second answer must not be the earlier
        // result either.
        var statement = new BASICStatement("10 % ({hp} + 1)");
        Assert.True(statement.Evaluate(out _, _ => 1));
        Assert.False(statement.Evaluate(out _, _ => -1));
        Assert.False(statement.Evaluate(out _, _ => -1));
    }

    struct Row
    {
        public string Name;
        public float Price;
    }

    [Fact]
    public void A_table_becomes_records()
    {
        // The row is a struct, so it is passed by reference; otherwise the lambdas would write to
        // a copy.
        var rows = new CSVTextImporter<Row>()
            .AddHeaderConfiguration("name", (ref Row row, int number, string name) => row.Name = number + name)
            .AddHeaderConfiguration("price", (ref Row row, int _, float price) => row.Price = price)
            .Import("name,colour\tprice\r\n\r\nRose,red,1.5\r\nLily\t\t2\n");
        // Commas and tabs both separate, and the unconfigured colour is skipped, even when empty
        // as for Lily. The blank line is not numbered, so Rose is 1 and Lily 2.
        Assert.Equal([("1Rose", 1.5f), ("2Lily", 2f)], rows.Select(row => (row.Name, row.Price)));
    }

    [Fact]
    public void A_pool_uses_items_again_and_never_grows_past_its_limit()
    {
        var told = new List<string>();
        int made = 0;
        var pool = new ObjectPool<string>(() => $"item {++made}", null, item => told.Add($"{item} off"), item => told.Add($"{item} gone"), poolLimit: 3);
        Assert.True(pool.GetNextItem(out string? first) && pool.GetNextItem(out _) && pool.GetNextItem(out _));
        Assert.False(pool.GetNextItem(out _));
        Assert.Contains("maximum size of 3", Assert.Single(TakeErrors()));

        Assert.True(pool.ReturnItem(first));
        Assert.False(pool.ReturnItem(first));
        Assert.True(pool.GetNextItem(out string? again));
        Assert.Same(first, again);
        // Takes back the items that match, which leaves only "item 2" handed out; going through
        // the pool lists those in use.
        Assert.True(pool.ReturnItems(item => item != "item 2"));
        Assert.Equal(["item 2"], pool);

        told.Clear();
        pool.Dispose();
        Assert.Equal(["item 2 off", "item 2 gone"], told.Take(2));
        // The item still out is told two things, off and gone. The two free ones were switched off
        // on their return and are only told gone.
        Assert.Equal(4, told.Count);
        Assert.Throws<ObjectDisposedException>(() => pool.GetNextItem(out _));
    }

    /// <summary>
    /// Shows nothing and keeps the confirming action, so that a test can answer when it likes.
    /// Other tests use it as a plain component to run callbacks on.
    /// </summary>
    sealed class Dialog : Component, IConfirmationDialog
    {
        public Action? Confirm;

        public bool ShowDialog(Action onConfirm, Action onDecline)
        {
            Confirm = onConfirm;
            return true;
        }
    }

    [Fact]
    public void The_player_is_asked_once_for_all_who_want_to_know()
    {
        var consent = new SceneObject("Consent").Add<TrackingConsent>();
        var dialog = consent.Object.Add<Dialog>();
        consent.InGamePrompt = new() { reference = dialog };
        var heard = new List<ConsentState>();
        consent.PollTrackingConsent(heard.Add);
        Assert.Equal([ConsentState.Denied], heard);

        Preferences.Set("OV_PRIV_CONSENT_RESULT", (int)ConsentState.Unknown);
        consent.PollTrackingConsent(heard.Add);
        consent.PollTrackingConsent(heard.Add);
        // The dialog is asked for during these steps; before that, Confirm is still null.
        Step(3);
        dialog.Confirm!();
        Step(2);
        Assert.Equal([ConsentState.Denied, ConsentState.Authorized, ConsentState.Authorized], heard);
    }

    [Fact]
    public void Callbacks_come_when_they_are_due_and_not_when_their_object_is_off()
    {
        var told = new List<string>();
        var host = new SceneObject("Host").Add<Dialog>();
        var other = new SceneObject("Other").Add<Dialog>();
        // With no time to wait, the action runs within the call and there is nothing to hand back.
        Assert.Null(host.WaitToExecute(0, () => told.Add("now")));
        host.ExecuteAfterFrames(3, () => told.Add($"frames {Time.Frame}"));
        // The condition never holds, so time decides: four steps of .02 make .08, which is too
        // little, and the fifth reaches .1.
        host.ExecuteOnConditionOrAfterTime(() => false, .09f, () => told.Add($"time {Time.Frame}"));
        other.WaitToExecute(.05f, () => told.Add("never"));
        other.Object.SetActive(false);
        Step(10, .02f);
        Assert.Equal(["now", "frames 4", "time 5"], told);
    }
}
