using System.Globalization;
using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.UI;

namespace Lumavale;

/// <summary>Options to follow, record and try out sounds: <c>./play --offscreen --sound-file match.wav --sound "event:/board/match Step=3"</c></summary>
static class SoundOptions
{
    [Option("Logs each sound that starts, and each vibration")]
    static void SoundLog()
    {
        Sounds.IsLogged = true;
        Device.Vibrated += (milliseconds, strength) => EngineLog.Tell($"Vibration of {milliseconds} ms{(strength == null ? "" : $", strength {strength}")}");
    }

    [Option("Writes everything that is heard to this WAV file")]
    static void SoundFile(string file) => App.Quitting += Sounds.Record(file).Dispose;

    [Option("Plays one sound, and ends after it: \"event:/board/match Step=3\"")]
    static Task Sound(string text) => Play(text.Split(' ', StringSplitOptions.RemoveEmptyEntries));

    [Option("Plays one part of the music again and again: sound/music/level, venues/oak-glade/music/level")]
    static async Task Music(string key)
    {
        var part = Assets.Load<MusicPart>(key);
        await CommandLine.GameStart();
        part.When = default; // always
        MusicPart[] only = [part];
        FrameLoop.Each(FramePoint.EndOfFrame, () => Service.Get<AudioService>().UpdateMusicOfPlace(only)); // each venue that opens brings its own
    }

    static async Task Play(string[] words)
    {
        Program.EndsByItself = true;
        var sound = Sounds.Create(words[0]) ?? throw new FormatException("There is no such sound");
        foreach (string word in words.Skip(1))
        {
            var (name, value) = word.Split('=') is [var left, var right] ? (left, right) : (word, "");
            var result = float.TryParse(value, CultureInfo.InvariantCulture, out float number) ? sound.Set(name, number) : sound.Set(name, value);
            if (result != SoundResult.Ok) throw new FormatException($"{word}: {result}");
        }
        sound.Start();
        await Wait.Until(() => sound.State == SoundState.Stopped);
        App.Quit();
    }
}
