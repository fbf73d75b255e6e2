/*
 * Checks what the engine keeps on disk, how it reports failures, and its noise function. A restart
 * of the program is played by FrameLoop.Stop and FrameLoop.Start, and the tests damage or delete
 * files between the two, so that the next start has to cope with what it finds.
 */
using Lumavale.Engine;

namespace Lumavale.Tests;

public class PlatformTests : GameTest
{
    [Fact]
    public void Preferences_outlive_the_program_and_a_damaged_file_is_set_aside()
    {
        Preferences.Set("music", .25f);
        Preferences.Set("name", "Zoë \"42\"");
        FrameLoop.Stop();
        FrameLoop.Start();
        // "name" holds a text, so reading it as an int gives the fallback 7.
        Assert.Equal((.25f, "Zoë \"42\"", 7), (Preferences.GetFloat("music"), Preferences.GetString("name"), Preferences.GetInt("name", 7)));

        FrameLoop.Stop();
        // Half a JSON object, as a write that was broken off would leave it.
        File.WriteAllText(Path.Combine(DataFolder.Path, "preferences.json"), "{\"music\":");
        FrameLoop.Start();
        Assert.Equal(.25f, Preferences.GetFloat("music")); // there is a copy
        Assert.True(File.Exists(Path.Combine(DataFolder.Path, "preferences.json.damaged")));

        FrameLoop.Stop();
        // With the copy gone, the value can only come from the main file, which the start before
        // must have written again.
        File.Delete(Path.Combine(DataFolder.Path, "preferences.copy.json"));
        FrameLoop.Start();
        Assert.Equal(.25f, Preferences.GetFloat("music")); // the copy had brought the file back
        Assert.Throws<ArgumentException>(() => DataFolder.File("../outside"));
    }

    [Theory]
    [InlineData("device-id"), InlineData("preferences.json")]
    public void The_id_of_this_machine_outlives_either_of_its_files(string file)
    {
        string id = Device.UniqueId;
        // Three ways to lose a file: emptied, filled with nonsense, deleted (null). Only one of
        // the two files is touched in a run, so the id has to come from the other.
        foreach (string? left in (string?[])["", "junk", null])
        {
            FrameLoop.Stop();
            if (left == null) File.Delete(DataFolder.File(file));
            else File.WriteAllText(DataFolder.File(file), left);
            FrameLoop.Start();
            Assert.Equal(id, Device.UniqueId);
        }
    }

    [Fact]
    public void A_full_disk_ends_nothing_and_what_it_did_not_take_is_written_with_the_next_save()
    {
        var terminal = Console.Error;
        Console.SetError(new FullDisk());
        string blocked = Preferences.FileName + ".new";
        // A folder under the name of the new file makes writing it fail, which stands for the full
        // disk.
        Directory.CreateDirectory(blocked);
        try
        {
            Preferences.Set("music", .25f);
            Preferences.Save(); // warns, and that can't be printed either
        }
        finally { Console.SetError(terminal); }
        Assert.False(File.Exists(Preferences.FileName));

        Directory.Delete(blocked);
        // Nothing was set since the failed save, so this one writes only if the change still
        // counts as unsaved.
        Preferences.Save();
        Assert.Contains("music", File.ReadAllText(Preferences.FileName));
    }

    sealed class FullDisk : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }

    [Fact]
    public void A_listener_that_fails_keeps_no_other_from_saving()
    {
        // The failing listener is added first; the second is reached only if the exception is
        // caught for each listener by itself.
        App.FocusChanged += _ => throw new IOException("The disk is full");
        bool isTold = false;
        App.FocusChanged += _ => isTold = true;
        App.SetFocus(false);
        Assert.True(isTold);
        Assert.Contains("The disk is full", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void Noise_is_smooth_and_stays_in_its_range()
    {
        float last = Noise.Perlin(0, .3f);
        // Both extremes start at the opposite end of the range, so that the first samples replace
        // them.
        float least = 1;
        float most = 0;
        for (float x = .01f; x < 300; x += .01f)
        {
            float next = Noise.Perlin(x, .3f);
            Assert.True(Math.Abs(next - last) < .03f);
            last = next;
            least = Math.Min(least, next);
            most = Math.Max(most, next);
        }
        // The bounds at .25 and .75 make sure that the noise really uses its range; a constant
        // would pass the check for smoothness.
        Assert.True(least is >= 0 and < .25f && most is <= 1 and > .75f);
    }
}
