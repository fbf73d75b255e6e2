/*
 * Plays small recipes written as XML and judges the mix by its numbers. Hear collects what
 * Sounds.Mixed hands out in heard, and Step drives the game, 60 frames for one second of sound. A
 * test has to subscribe before the first frame that it wants to measure, and Dispose unsubscribes.
 * Levels are read as the maximum of heard, pitches by Frequency, and the rest from the state or
 * the part of an instance.
 */
using Lumavale.Engine;

namespace Lumavale.Tests;

public class SoundTests : GameTest
{
    /// <summary>
    /// Left and right samples in turn, 48000 pairs a second, so that second t begins at index 2 *
    /// 48000 * t.
    /// </summary>
    readonly List<float> heard = [];

    /// <summary>
    /// Runs before each test, as xUnit makes a new instance for each. A sound "event:/a/note" is
    /// the recipe at "sound/a/note". Some tests call Author again with the same path to replace a
    /// recipe, and do so before they play it.
    /// </summary>
    public SoundTests() => Author(
        ("sound/a/note", """
            <SoundEffect Loudness="-20" Hall="-60" FadeOut="0.1" AtOnce="2">
              <Parameters><SoundParameter Name="Step" Max="9" Scale="0, 2, 4, 7, 9"/></Parameters>
              <Layers><Tone Notes="a4" Hold="0.5"/></Layers>
            </SoundEffect>
            """),
        ("sound/a/row", """
            <SoundEffect Climbs="0.5">
              <Parameters><SoundParameter Name="Step" Min="1" Max="3" Scale="0, 2, 4"/></Parameters>
              <Layers><Tone/></Layers>
            </SoundEffect>
            """),
        ("thing", """<Object><Animator><State Name="Breaks" Length="1"><Sound At=".1" Event="sound/a/note"/></State></Animator></Object>"""),
        ("sound/a/loop", """
            <SoundEffect Loudness="-20" Hall="-60" Loop="0.21">
              <Parameters><SoundParameter Name="Fill" Bend="3"/></Parameters>
              <Layers><Tone Notes="a4" Attack="0.05" Hold="0.2" Release="0.1"/></Layers>
            </SoundEffect>
            """),
        ("sound/a/moment", """<SoundEffect Duck="3" Hall="-60"><Layers><Tone/></Layers></SoundEffect>"""),
        ("sound/a/whistle", """<Instrument><Layers><Tone/></Layers></Instrument>"""),
        ("sound/a/calm", """
            <MusicPart When="Mood=Calm" Tempo="60" Beats="2" Form="A, B">
              <Sections>
                <Section Name="A"><Lines><Line Instrument="sound/a/whistle" Notes="a3 -"/></Lines></Section>
                <Section Name="B"><Lines><Line Instrument="sound/a/whistle" Notes="a4 -"/></Lines></Section>
              </Sections>
            </MusicPart>
            """),
        ("sound/a/wild", """
            <MusicPart When="Mood=Wild" Tempo="60" Beats="2" Form="A">
              <Sections><Section Name="A" Chords="F#m"><Lines><Line Instrument="sound/a/whistle" Above="a5" Notes="1 -"/></Lines></Section></Sections>
            </MusicPart>
            """),
        ("guest", """
            <MusicPart When="Mood=Calm" Tempo="60" Beats="2" Transpose="-5" Form="A">
              <Sections><Section Name="A"><Lines><Line Instrument="sound/a/whistle" Notes="d6 -"/></Lines></Section></Sections>
            </MusicPart>
            """),
        ("guest-wild", """
            <MusicPart When="Mood=Wild" Tempo="60" Beats="2" Form="A">
              <Sections><Section Name="A"><Lines><Line Instrument="sound/a/whistle" Notes="a6 -"/></Lines></Section></Sections>
            </MusicPart>
            """),
        ("sound/a/music", """
            <Music Parts="sound/a/calm, sound/a/wild">
              <Parameters><SoundParameter Name="Mood" Global="true" Labels="Calm, Wild"/></Parameters>
            </Music>
            """));

    [Fact]
    public void A_sound_is_heard_at_its_loudness_and_climbs_its_scale()
    {
        Sounds.Mixed += Hear;
        Sounds.Play("event:/a/note", ("Step", 6));
        Step(60);

        // The scale has five notes, so step 6 is its second note an octave higher: 2 + 12 = 14
        // semitones above a4.
        Assert.Equal(440 * Math.Pow(2, 14 / 12.0), Frequency(.1f, .4f), 5.0);
        Assert.InRange(heard.Max(), .07f, .28f);
        // 40000 pairs are .83 seconds. From there on the mix must be exactly zero, not just soft.
        Assert.All(heard.Skip(2 * 40000), s => Assert.Equal(0, s));
    }

    /// <summary>
    /// Channel 0 is the left one and holds the even indices.
    /// </summary>
    [Theory]
    [InlineData(-3, 0)]
    [InlineData(3, 1)]
    public void A_sound_is_louder_on_the_side_where_it_happens(float x, int channel)
    {
        Author(("sound/a/note", """<SoundEffect Hall="-60" Spread="1"><Layers><Tone/></Layers></SoundEffect>"""));
        new SceneObject("Camera").Add<Camera>();
        Sounds.Mixed += Hear;
        var sound = Sounds.Create("event:/a/note")!;
        sound.Position = new(x, 0);
        sound.Start();
        Step(10);
        Assert.True(Loudest(channel) > 1.2f * Loudest(1 - channel));

        float Loudest(int side) => heard.Where((_, i) => i % 2 == side).Max();
    }

    /// <summary>
    /// The effect asks for a4, 440 Hz. Over Bb it goes up a semitone to b flat, over E7 down to g
    /// sharp; in Dm the a belongs to the chord and stays. In C/Bb it is the bass note that counts.
    /// </summary>
    [Theory]
    [InlineData("Bb", 466.16)]
    [InlineData("E7", 415.3)]
    [InlineData("Dm", 440)]
    [InlineData("C/Bb", 466.16)]
    public void A_note_that_would_rub_against_the_chord_of_the_music_steps_into_it(string chord, double frequency)
    {
        Author(("sound/a/note", """<SoundEffect Hall="-60"><Layers><Tone Notes="a4" Hold="0.5"/></Layers></SoundEffect>"""),
            ("sound/a/whistle", "<Instrument><Layers><Tone/></Layers></Instrument>"),
            ("sound/a/rest", $"""
                <MusicPart Form="A"><Sections><Section Name="A" Chords="{chord}"><Lines><Line Instrument="sound/a/whistle" Notes="."/></Lines></Section></Sections></MusicPart>
                """),
            ("sound/a/rests", """<Music Parts="sound/a/rest"/>"""));
        Sounds.Mixed += Hear;
        // The music must start first, so that its chord is known when the effect chooses its note.
        // Its only line rests, which leaves the effect alone in the mix.
        Sounds.Play("event:/a/rests");
        Sounds.Play("event:/a/note");
        Step(30);
        Assert.Equal(frequency, Frequency(.1f, .4f), 5.0);
    }

    [Fact]
    public void Things_that_break_in_one_frame_are_no_louder_than_one()
    {
        Sounds.Mixed += Hear;
        float[] peaks = Array.ConvertAll([1, 2], things =>
        {
            // The sound isn't played here but by the animator of each object, .1 seconds into its
            // state.
            for (; things > 0; things--) Assets.Load<SceneObject>("thing").Instantiate();
            Step(90);
            // The list isn't cleared between the rounds, so the second peak is the maximum of both
            // and differs only if two things are louder than one.
            return heard.Max();
        });
        Assert.InRange(peaks[0], .07f, .28f);
        Assert.Equal(peaks[0], peaks[1], .01f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Sounds_last_as_long_unheard_as_heard(bool isHeard)
    {
        // Without a listener nobody takes the mix, and the sounds must still keep their time.
        if (isHeard) Sounds.Mixed += Hear;
        var ends = Sounds.Play("event:/a/note")!;
        var fades = Sounds.Create("event:/a/note")!;
        fades.Start();
        Step(12);
        fades.Stop();
        Assert.Equal((SoundState.Playing, SoundState.Stopping), (ends.State, fades.State));
        // Now 8 frames, .13 seconds, have passed since the stop, more than the FadeOut of .1. The
        // other sound is .33 seconds into its hold of .5.
        Step(8);
        Assert.Equal((SoundState.Playing, SoundState.Stopped), (ends.State, fades.State));

        // Each way to pause holds for a full second, longer than the sound has left, so it would
        // end here if its time ran on.
        foreach (Action<bool> hold in (Action<bool>[])[held => Sounds.Effects.IsPaused = held, App.SetPaused])
        {
            hold(true);
            Step(60);
            Assert.Equal(SoundState.Playing, ends.State);
            hold(false);
        }
        // Without the pauses the sound has now had 40 frames, .67 seconds, which is past its hold.
        Step(20);
        Assert.Equal(SoundState.Stopped, ends.State);
        // An instance from Play is released when it ends, while one from Create belongs to its
        // caller and can start again.
        Assert.Equal((SoundResult.Released, SoundResult.Ok), (ends.Start(), fades.Start()));
    }

    /// <summary>
    /// A pause of 20 frames is .33 seconds, within the .5 of Climbs, so the step moves on and turns
    /// round at 3 and at 1. After 60 frames the row is over and the next begins at 1. The last
    /// character of the instance's text is its step.
    /// </summary>
    [Fact]
    public void What_comes_in_a_row_climbs_by_itself_and_never_drills_on_one_note()
    {
        var steps = new List<string>();
        foreach (int pause in new[] { 20, 20, 20, 20, 20, 20, 60, 0 })
        {
            steps.Add(Sounds.Play("event:/a/row")!.ToString());
            Step(pause);
        }
        Assert.Equal(["1", "2", "3", "2", "1", "2", "3", "1"], steps.Select(text => text[^1..]));
    }

    /// <summary>
    /// Step 0 begins a new row, and the number whose turn it is in Begins is added to the steps.
    /// The first row adds 2 (0, 1 become 2, 3), the second adds 0 (0, 1, 2 stay), the third adds 2
    /// again.
    /// </summary>
    [Fact]
    public void Rows_that_the_game_counts_begin_in_turn_with_other_notes()
    {
        Author(("sound/a/row", """
            <SoundEffect Begins="0, 2">
              <Parameters><SoundParameter Name="Step" Max="3" Scale="0, 2, 4"/></Parameters>
              <Layers><Tone/></Layers>
            </SoundEffect>
            """));
        // The first row begins with the second number of "Begins".
        Assert.Equal("2 3 0 1 2 2", string.Join(' ', new[] { 0, 1, 0, 1, 2, 0 }.Select(step => Sounds.Play("event:/a/row", ("Step", step))!.ToString()[^1..])));
    }

    [Fact]
    public void Nothing_that_the_game_does_makes_a_click()
    {
        Sounds.Mixed += Hear;
        var loop = Sounds.Create("event:/a/loop")!;
        loop.Start();
        Step(30);
        loop.Set("Fill", 1);
        Step(30);
        // Even a stop that isn't soft must bring the wave down over some samples instead of
        // cutting it.
        loop.Stop(softly: false);

        var sound = Sounds.Create("event:/a/note")!;
        sound.Start();
        Step(6);
        // Starts the sound again while it is still being heard, so the old run has to end without
        // a jump as well.
        sound.Start();
        Step(6);
        sound.IsPaused = true;
        Step(3);
        sound.IsPaused = false;
        Step(3);
        Sounds.Effects.Volume = .2f;
        Step(3);
        Sounds.Master.Volume = 0;
        Step(3);
        Sounds.Master.Volume = 1;
        Step(3);
        sound.Stop(softly: false);
        Step(3);

        // The sine itself moves by less than this from one sample to the next.
        for (int i = 2; i < heard.Count; i++) Assert.InRange(heard[i] - heard[i - 2], -.015f, .015f);
        // The last stop was 3 frames, .05 seconds, ago, and by then silence must be complete.
        Assert.Equal(0, heard[^1]);
    }

    /// <summary>
    /// At tempo 60 a beat lasts one second and a section of two beats two seconds. Calm plays from
    /// 0, wild from the beat at 1, and calm returns at 3, when the section of wild is over, going
    /// on with its section B.
    /// </summary>
    [Fact]
    public void Music_follows_the_game_with_the_next_beat_and_comes_back_with_its_next_section()
    {
        Sounds.Mixed += Hear;
        var music = Sounds.Create("event:/a/music")!;
        music.Start();
        Step(30);
        Assert.Equal(SoundResult.Ok, Sounds.Set("Mood", "Wild"));
        // An unknown label is refused and leaves the mood at Wild, as the change of part below
        // shows.
        Assert.Equal(SoundResult.NoSuchLabel, Sounds.Set("Mood", "Sad"));
        // 59 frames have passed, one short of the beat, so the old part must still be playing.
        Step(29);
        Assert.Equal("sound/a/calm", music.Part);
        Step(61);
        Assert.Equal("sound/a/wild", music.Part);
        // Labels can also be set by number: 0 is Calm.
        Sounds.Set("Mood", 0);
        Step(120);

        Assert.Equal("sound/a/calm", music.Part);
        // a3 from section A, a5 from wild, a4 from section B. F#m contains a, so its first note
        // from a5 upwards is a5 itself. Rounding to 20 Hz swallows the error of counting in a
        // short window.
        Assert.Equal([220, 880, 440], new[] { Frequency(.5f, .9f), Frequency(1.7f, 2), Frequency(3.7f, 4) }.Select(f => (int)Math.Round(f / 20) * 20));
    }

    /// <summary>
    /// A section lasts one second and the form three, so six seconds are two rounds. The line
    /// stands in the part, not in a section, and accompanies both A and B.
    /// </summary>
    [Fact]
    public void Who_accompanies_the_music_rests_now_and_then_once_all_of_it_has_been_heard()
    {
        Author(("sound/a/whistle", """<Instrument Hall="-60"><Layers><Tone/></Layers></Instrument>"""),
            ("sound/a/round", """
                <MusicPart Tempo="60" Beats="1" Form="A, B, A">
                  <Lines><Line Instrument="sound/a/whistle" Notes="a4 ."/></Lines>
                  <Sections><Section Name="A"/><Section Name="B"/></Sections>
                </MusicPart>
                """),
            ("sound/a/rounds", """<Music Parts="sound/a/round"/>"""));
        Sounds.Mixed += Hear;
        Sounds.Play("event:/a/rounds");
        Step(6 * 60);
        // One chunk is one second of both channels. The first round must be heard whole; in the
        // second the line is silent during B.
        Assert.Equal([true, true, true, true, false, true], heard.Chunk(2 * 48000).Select(section => section.Max() > .01f));
    }

    [Fact]
    public void Music_does_not_step_back_for_sounds_that_are_switched_off()
    {
        Author(("sound/a/bang", """<SoundEffect Duck="20"><Layers><Tone Hold="1"/></Layers></SoundEffect>"""),
            ("sound/a/whistle", """<Instrument><Layers><Tone Hold="4"/></Layers></Instrument>"""),
            ("sound/a/long", """<MusicPart Tempo="60" Form="A"><Sections><Section Name="A"><Lines><Line Instrument="sound/a/whistle" Notes="a4 - - -"/></Lines></Section></Sections></MusicPart>"""),
            ("sound/a/song", """<Music Parts="sound/a/long"/>"""));
        Sounds.Mixed += Hear;
        // With the effects at zero the bang can't be heard, so its Duck must not lower the music.
        Sounds.Effects.Volume = 0;
        Sounds.Play("event:/a/song");
        Step(30);
        // The last 9600 values are .1 seconds of both channels.
        float before = heard.TakeLast(9600).Max();
        Sounds.Play("event:/a/bang");
        Step(30);
        Assert.Equal(before, heard.TakeLast(9600).Max(), .05f);
    }

    [Theory]
    [InlineData("loop")]
    [InlineData("moment")]
    public void What_lasts_or_matters_is_no_softer_for_beginning_among_many_sounds(string sound)
    {
        Sounds.Mixed += Hear;
        // Measured before the crowd, as the level to compare with.
        float calm = Loudest();
        for (int i = 0; i < 60; i++)
        {
            Sounds.Play("event:/a/note");
            Step(2);
        }
        Step(40);
        // The notes have died away during the 40 frames, and without this the maximum would still
        // contain them.
        heard.Clear();
        Assert.Equal(calm, Loudest(), .01f);

        float Loudest()
        {
            var played = Sounds.Create($"event:/a/{sound}")!;
            played.Start();
            Step(60);
            played.Stop();
            return heard.Max();
        }
    }

    [Fact]
    public void Guests_go_before_all_other_parts_while_their_conditions_hold()
    {
        Sounds.Mixed += Hear;
        var playing = Sounds.Create("event:/a/music")!;
        // Guests are set on the event that the instance plays, not on the instance.
        var music = (Music)playing.Event;
        var calm = Assets.Load<MusicPart>("guest");
        var wild = Assets.Load<MusicPart>("guest-wild");
        playing.Start();
        Step(60);
        // The guest for Calm takes part only in Calm: in Wild the music's own part plays until a
        // guest for Wild joins. With no guests the music's own calm part returns.
        foreach (var (mood, guests, part) in new[]
        {
            ("Calm", new[] { calm }, "guest"), ("Wild", [calm], "sound/a/wild"), ("Wild", [calm, wild], "guest-wild"), ("Calm", [], "sound/a/calm"),
        })
        {
            Sounds.Set("Mood", mood);
            music.Guests = guests;
            Step(120);
            Assert.Equal(part, playing.Part);
        }
        // d6 lowered by the Transpose of 5 semitones is a5, 880 Hz.
        Assert.Equal(880, Frequency(3.2f, 3.8f), 10.0); // the first guest's d6, transposed
    }

    [Theory]
    [InlineData("""<SoundEffect><Layers><Tone Notes="h5"/></Layers></SoundEffect>""", "broken.xml(1): Notes: \"h5\" is no note")]
    [InlineData("""<SoundEffect><Layers><Tone When="Size=Big"/></Layers></SoundEffect>""", "broken.xml(1): SoundEffect: There is no parameter \"Size\"")]
    [InlineData("""<Music Parts="sound/part"/>""", "sound/part: A: sound/whistle: Notes: Bar 2 has 2 signs for 3 beats")]
    public void A_bad_recipe_names_file_and_field(string text, string problem)
    {
        Author(("sound/broken", text),
            ("sound/whistle", "<Instrument><Layers><Tone/></Layers></Instrument>"),
            ("sound/part", """<MusicPart Form="A" Beats="3"><Sections><Section Name="A"><Lines><Line Instrument="sound/whistle" Notes="c - - | c -"/></Lines></Section></Sections></MusicPart>"""));
        // A recipe that can't be read may give no instance at all; the fault of a part may show
        // only when the music starts.
        Sounds.Create("event:/broken")?.Start();
        Assert.Contains(TakeErrors(), error => error.Contains(problem));
    }

    /// <summary>Every effect of the game is played once, as its recipe stands; the music is read, with every note that it can't play reported.</summary>
    [Fact]
    public void All_sounds_of_the_game_can_be_heard()
    {
        Assert.True(ContentFolders.Open());
        Sounds.Mixed += Hear;
        foreach (var sound in Assets.LoadAll<SoundEvent>("sound"))
        {
            var instance = Sounds.Create(sound);
            instance.Start();
            // Starting is enough to have the notes of a piece read, so the check of the peak is
            // for effects only.
            if (sound is Music) continue;
            Step(12);
            Assert.True(heard.Max() is > .005f and < .85f, $"{sound.Path} reaches {heard.Max()}");
            instance.Stop(softly: false);
            // One more frame is mixed and then thrown away with the rest, so that each effect is
            // measured by itself.
            Step();
            heard.Clear();
        }
    }

    public override void Dispose()
    {
        // The event is static and would go on filling the list of a finished test. Where a test
        // never subscribed, this does nothing.
        Sounds.Mixed -= Hear;
        base.Dispose();
    }

    /// <summary>
    /// The samples are copied, as a span is good only during the call.
    /// </summary>
    void Hear(ReadOnlySpan<float> mix) => heard.AddRange(mix);

    /// <summary>Counts how often the left channel rises through zero between two times.</summary>
    double Frequency(float from, float to)
    {
        // -1 means that no rise has been found yet. The first rise only opens the measurement;
        // each later one closes a full period.
        int first = -1;
        int last = 0;
        int count = 0;
        for (int i = (int)(from * 48000); i < to * 48000; i++)
        {
            // Index 2 * i is the left sample and 2 * i - 2 the left one before it. The start must
            // therefore lie after zero seconds, and the mix must reach as far as the end of the
            // window.
            if (heard[2 * i - 2] > 0 || heard[2 * i] <= 0) continue;
            if (first < 0) first = i;
            else count++;
            last = i;
        }
        // Whole periods over the time between first and last rise, so the edges of the window
        // don't matter. With no rise the result is 0, with a single one NaN.
        return count * 48000.0 / (last - first);
    }
}
