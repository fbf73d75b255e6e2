/*
 * Checks that the backend keeps a player's save when its SQLite file is damaged or too new, when
 * no page can be added, and when the game ends. The tests store something, change or limit the
 * file, and compare error codes, bytes and balances. The balances count from 1500 CN.
 */
using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside;

public class StorageTests : BackendTest
{
    /// <summary>
    /// SQLite keeps its user version big-endian in bytes 60 to 63 of the file, so byte 63 alone
    /// sets a small version such as 99 or 0.
    /// </summary>
    const int PageSize = 4096, LastByteOfVersion = 63;

    [Theory]
    [InlineData("no database", PlayFabErrorCode.StorageDamaged)]
    [InlineData("cut short", PlayFabErrorCode.StorageDamaged)]
    [InlineData("emptied", PlayFabErrorCode.StorageDamaged)]
    [InlineData("emptied, its journal filled", PlayFabErrorCode.StorageDamaged)]
    [InlineData("one bad page", PlayFabErrorCode.StorageDamaged)]
    [InlineData("another program's", PlayFabErrorCode.StorageDamaged)]
    [InlineData("newer", PlayFabErrorCode.StorageTooNew)]
    public void A_file_that_cannot_be_used_is_told_and_kept_and_used_again_once_it_is_mended(string trouble, PlayFabErrorCode code)
    {
        Run("ContinueLevel", "{'continueCost':100}");
        Restart();
        byte[] good = File.ReadAllBytes(DatabaseFile);
        // The other troubles get a copy, as good must stay unspoilt to mend the file at the end.
        byte[] bad = trouble switch
        {
            "cut short" => good[..(3 * PageSize)],
            "emptied" or "emptied, its journal filled" => [],
            _ => [.. good],
        };
        if (trouble == "no database") bad.AsSpan(0, 100).Fill(7);
        if (trouble == "one bad page") bad.AsSpan(bad.Length - PageSize).Fill(7);
        if (trouble is "newer" or "another program's") bad[LastByteOfVersion] = (byte)(trouble == "newer" ? 99 : 0);
        File.WriteAllBytes(DatabaseFile, bad);
        if (trouble == "emptied, its journal filled") File.WriteAllBytes(DatabaseFile + "-wal", new byte[PageSize]);

        Assert.Equal(code, ErrorOf(Client.LoginWithCustomID(Me, createAccount: true)));
        // Although createAccount is true, the refused login must not put a fresh database in this
        // one's place.
        Assert.Equal(bad, File.ReadAllBytes(DatabaseFile));

        // Nothing restarts here, so the running backend has to take up the mended file at the next
        // login. 1400 is 1500 less the continue's 100.
        File.WriteAllBytes(DatabaseFile, good);
        Assert.Equal(1400, LogIn().InfoResultPayload!.UserVirtualCurrency["CN"]);
    }

    [Fact]
    public void A_first_start_that_was_killed_leaves_nothing_that_the_next_would_take_for_a_damaged_save()
    {
        Restart(() =>
        {
            File.Delete(DatabaseFile);
            File.WriteAllBytes(DatabaseFile + ".new", []);
            File.WriteAllBytes(DatabaseFile + ".new-wal", new byte[PageSize]);
        });
        Assert.True(LogIn().NewlyCreated);
    }

    [Fact]
    public void On_a_full_disk_a_claim_fails_whole_and_can_be_repeated_later()
    {
        // SQLite doesn't lower this limit below the present size, so 1 means that the file can't
        // grow. The claim's filler of 40,960 characters needs new pages and runs into it.
        static void LimitPages(int pages) => Backend.Enqueue(backend => backend.Database.Number($"PRAGMA max_page_count = {pages}"), refusal => throw refusal).Wait();
        string claim = $"{{'rewardedCoins':900,'PartyQuestDataKey':'RealtimeEvent_a','PlrData':|{{'Filler':'{new string('x', 10 * PageSize)}'}}|}}";
        string before = Stored;

        LimitPages(1);
        Assert.Equal(PlayFabErrorCode.StorageFull, ErrorOf(Send("+PartyQuestClaim", claim, "claim")));
        Assert.Equal(before, Stored);

        LimitPages(1000);
        Run("+PartyQuestClaim", claim, "claim");
        // 1500 and 900 once: the failed attempt has added nothing.
        Assert.Equal(2400, Read(player => player.Inventory.Balance("CN")));
    }

    [Fact]
    public void What_is_sent_while_the_game_ends_is_stored()
    {
        Engine.App.Quitting += () => _ = Client.UpdateUserData(new Dictionary<string, string> { ["last"] = "{}" });
        Restart();
        Assert.Contains("last", LogIn().InfoResultPayload!.UserData);
    }
}
