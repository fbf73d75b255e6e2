using Lumavale.Match3;
using Lumavale.Match3.View;
using Lumavale.Services;
using Lumavale.Tests;

namespace Lumavale.UI;

public class AudioTests : GameTest
{
    public enum Mood { Calm, Loud }

    public readonly record struct BellRang(string Tone, int Step, Mood Mood, bool IsLast, float Share, DateTime When);

    readonly List<string> heard = [];

    public AudioTests()
    {
        Sounds.IsLogged = true;
        EngineLog.Written += Hear;
    }

    public override void Dispose()
    {
        EngineLog.Written -= Hear;
        base.Dispose();
    }

    void Hear(LogLine line)
    {
        // Music also logs each part that it begins, behind a colon.
        if (line.Text.StartsWith("Sound event:/") && !line.Text.Contains(": sound/")) heard.Add(line.Text["Sound event:/".Length..]);
    }

    string[] TakeHeard()
    {
        string[] taken = heard.ToArray();
        heard.Clear();
        return taken;
    }

    /// <summary>Starts the sound service with these rows; without the settings, no music plays.</summary>
    AudioService Start(string rows = "", bool withSettings = true, params (string, string)[] files)
    {
        const string layers = """<Layers><Struck Body="Marimba" Notes="c4"/></Layers>""";
        Author(
        [
            .. files,
            ("empty", "<Object/>"),
            ("service", """<Object><QVAudioService AudioConfig="config" EnableBankPreloader="true" GenericMatch3Audio="all"/></Object>"""),
            ("config", """<AudioConfig MusicEvent="sound/music/music"/>"""),
            ("audio/rows", $"<AudioEvents>{rows}</AudioEvents>"),
            ("sound/ui/click", $"<SoundEffect>{layers}</SoundEffect>"),
            ("sound/ui/bell", $"""
                <SoundEffect>
                  <Parameters>
                    <SoundParameter Name="Tone" Labels="Low, High"/><SoundParameter Name="Step" Max="9"/><SoundParameter Name="Mood" Max="9"/>
                    <SoundParameter Name="Last"/><SoundParameter Name="Share"/><SoundParameter Name="Kind" Labels="Small, Large"/>
                  </Parameters>
                  {layers}
                </SoundEffect>
                """),
            ("sound/music/song", """<MusicPart Form="A"><Sections><Section Name="A"><Lines><Line Instrument="sound/whistle" Notes="a3 -"/></Lines></Section></Sections></MusicPart>"""),
            ("sound/whistle", "<Instrument><Layers><Tone/></Layers></Instrument>"),
            ("sound/music/music", """
                <Music Parts="sound/music/song">
                  <Parameters>
                    <SoundParameter Name="GameState" Global="true" Labels="Loading, Match3, Hub, EOR"/><SoundParameter Name="LTEState" Global="true" Labels="Default, PartyQuest"/>
                  </Parameters>
                </Music>
                """),
        ]);
        if (withSettings) Scenes.Load(Assets.Load<SceneObject>("empty")); // SettingsBehaviour begins with the first scene
        var level = new StateMachine("Match3").AddState(new State("PlayLevel")).AddState(new State("Rewards")).SetStartState("PlayLevel").AddTransition("PlayLevel", "Rewards");
        GameFSM.SetGameFSM(new StateMachine("Root").AddState(new State("HubWorld")).AddState(new State("Other")).AddState(level)
            .AddTransition("HubWorld", "Other").AddTransition("Other", "Match3").SetStartState("HubWorld"));
        var settings = new GameSettings
        {
            ServiceTypes = ["QVAudioService", "HapticService", nameof(Reports), nameof(Board)],
            ServiceTemplates = [Assets.Load<SceneObject>("service")],
        };
        StepUntil(new ServiceProvider(settings).InitServicesAsync());
        return Service.Get<AudioService>();
    }

    [Fact]
    public void A_record_is_heard_with_its_values()
    {
        Start("""
            <AudioEventItem TypeName="Gone" MiddlewareEvent="sound/ui/click"/>
            <AudioEventItem TypeName="BellRang" MiddlewareEvent="sound/ui/bell"
              Parameters="Tone = Tone, Step = Step, Mood = Mood, Last = IsLast, Share = Share, Kind is Large, global LTEState = Tone, Step = When, Pitch = Step, Step = Nothing"/>
            <AudioEventItem TypeName="BellRang" MiddlewareEvent="sound/ui/click"/>
            """, withSettings: false);
        Assert.StartsWith("Failed to create hook for audio event Gone", Assert.Single(TakeErrors()));
        EventManager.Fire(this, new BellRang("High", 3, Mood.Loud, true, .5f, default));
        Assert.Equal(["ui/bell Tone=High Step=3 Mood=1 Last=1 Share=0.5 Kind=Large"], TakeHeard());
        Assert.Equal(
        [
            "Failed to find parameter field Nothing on event type BellRang", "Setting the sound parameter LTEState for BellRang failed: NoSuchLabel",
            "DateTime is not a valid type for a sound parameter (BellRang)", "Setting the sound parameter Pitch for BellRang failed: NoSuchParameter",
        ], TakeErrors());
    }

    [Fact]
    public void Of_many_equal_records_in_a_frame_two_are_heard()
    {
        var audio = Start("""<AudioEventItem TypeName="BellRang" MiddlewareEvent="sound/ui/bell" Parameters="Step = Step"/>""", withSettings: false);
        for (int frame = 0; frame < 2; frame++)
        {
            for (int i = 0; i < 4; i++) EventManager.Fire(this, new BellRang { Step = 1 });
            EventManager.Fire(this, new BellRang { Step = 2 });
            Assert.Equal(["1", "1", "2"], TakeHeard().Select(line => line.Split("Step=")[1][..1]));
            Step();
        }
        audio.MuteEvents = true;
        EventManager.Fire(this, new BellRang());
        Assert.Empty(heard);
    }

    [Fact]
    public void The_music_begins_once_and_follows_the_screens()
    {
        var audio = Start();
        Assert.Equal(["music/music GameState=Loading LTEState=Default"], TakeHeard());
        audio.PlayMusic();
        Assert.Empty(heard);
        var root = GameFSM.FSM;
        root.StartStateMachine();
        Assert.Equal("Hub", State());
        root.ChangeState("Other");
        Assert.Equal("Hub", State());
        root.ChangeState("Match3");
        Assert.Equal("Match3", State());
        ((StateMachine)root.CurrentState!).ChangeState("Rewards");
        Assert.Equal("EOR", State());

        string State()
        {
            Sounds.Play("event:/music/music")!.Stop(softly: false);
            return TakeHeard()[0].Split('=', ' ')[2];
        }
    }

    [Fact]
    public void A_level_brings_its_banks_and_takes_them_away_again()
    {
        Start();
        ((QVAudioService)Service.Get<AudioService>()).match3Audio.AddRange(
        [
            new() { bank = "floors", obstacleNames = ["Floor", "Ice"] },
            new() { bank = "boxes", obstacleNames = ["Box"] },
        ]);
        for (int level = 0; level < 2; level++)
        {
            EventManager.Fire(this, new LevelLoadedEvent());
            EventManager.Fire(this, new LevelLoadedEvent());
            // A bank without sounds complains each time it is loaded afresh.
            Assert.Equal(["There are no sounds in the bank \"floors\"", "There are no sounds in the bank \"all\""], TakeErrors());
            EventManager.Fire(this, new Match3CleanupEvent());
        }
    }

    [Fact]
    public void The_players_switches_apply_at_once_and_are_reported_once()
    {
        Preferences.Set("VibrationEnabled", 0);
        var audio = Start();
        Service.Get<HapticService>().ToggleHaptics(true);
        EventManager.Fire(this, new GameStartupCompleteEvent());
        Assert.Equal((1f, 1f, false), (Sounds.Music.Volume, Sounds.Effects.Volume, Service.Get<HapticService>().HapticsEnabled));
        SettingsBehaviour.FireSettingsAnalytics();
        Assert.Empty(Service.Get<Reports>().Told);

        SettingsBehaviour.MusicEnabled.Toggle();
        Assert.Equal((0f, false), (Sounds.Music.Volume, audio.MuteEvents));
        SettingsBehaviour.SFXEnabled.Toggle();
        Assert.Equal((0f, true), (Sounds.Effects.Volume, audio.MuteEvents));
        SettingsBehaviour.MusicEnabled.Toggle();
        Assert.Equal((1f, false), (Sounds.Music.Volume, audio.MuteEvents));
        SettingsBehaviour.FireSettingsAnalytics();
        SettingsBehaviour.FireSettingsAnalytics();
        Assert.Equal(["gameSettings music=on vibrate=off sound=off notification=off"], Service.Get<Reports>().Told);
        Assert.Equal(0, Preferences.GetInt("SFXEnabled", 1));
    }

    [Fact]
    public void Sound_stands_still_while_an_advert_plays()
    {
        Start();
        EventManager.Fire(this, new AudioPauseRequest(AudioMuteType.Pause));
        Assert.True(Sounds.Master.IsPaused);
        EventManager.Fire(this, new AudioPauseRequest(AudioMuteType.Unpause));
        Assert.False(Sounds.Master.IsPaused);
    }

    [Fact]
    public void A_button_is_felt_and_heard_before_it_does_anything()
    {
        Start("""<AudioEventItem TypeName="DefaultButtonPressedEvent" MiddlewareEvent="sound/ui/click"/>""", true, ("button", "<Object><UIButton/><AudioButton/></Object>"));
        var button = Assets.Load<SceneObject>("button").Instantiate().Instantiate(); // a copy of a live button must not sound twice
        int before = -1;
        button.Get<UIButton>()!.OnClick.Add(() => before = heard.Count);
        Device.Vibrated += Feel;
        Service.Get<HapticService>().ToggleHaptics(true);
        TakeHeard();
        button.Get<UIButton>()!.Press();
        Device.Vibrated -= Feel;
        Assert.Equal(["felt", "ui/click"], TakeHeard());
        Assert.Equal(2, before);

        void Feel(int milliseconds, byte? strength) => heard.Add(strength == 153 ? "felt" : "felt wrong"); // a light impact
    }

    [Fact]
    public void Tweens_and_particles_are_heard_while_they_last()
    {
        Start("", false,
            // Each Item has the sounds of the ChildTween in the same place.
            ("sequence", """
                <Object>
                  <TweenAnimator>
                    <Tween><Tween AnimationType="Sequence">
                      <ChildTween><Tween><Tween AnimationType="ScaleUniform" Duration=".2"/></Tween></ChildTween>
                      <ChildTween StartTime=".5"><Tween><Tween AnimationType="ScaleUniform" Duration=".2"/></Tween></ChildTween>
                    </Tween></Tween>
                  </TweenAnimator>
                  <TweenAnimatorAudio>
                    <Item TweenStartEvent="sound/ui/bell"/>
                    <Item TweenEndEvent="sound/ui/click"/>
                  </TweenAnimatorAudio>
                </Object>
                """),
            ("petals", """<Object><ParticleSystem Bursts="3" Delay=".5" Lifetime="1"/><AudioParticleEvent _audioReference="sound/ui/click" _automaticStartDelay="true"/></Object>"""));
        Assets.Load<SceneObject>("sequence").Instantiate();
        Assert.Equal("ui/bell", TakeHeardAfter(.1f));
        Assert.Equal("", TakeHeardAfter(.5f));
        Assert.Equal("ui/click", TakeHeardAfter(.3f));

        Assets.Load<SceneObject>("petals").Instantiate();
        Assert.Equal("", TakeHeardAfter(.4f));
        Assert.Equal("ui/click", TakeHeardAfter(2));

        string TakeHeardAfter(float seconds)
        {
            Step((int)(seconds * 100), .01f);
            return string.Join(", ", TakeHeard().Select(line => line.Split(' ')[0]));
        }
    }

    [Fact]
    public void Fireworks_are_felt_at_their_times()
    {
        Start("", true,
            ("timed", """<Object><ParticleSystemHaptics OverrideHapticTimes=".5, 1.2, 2" HapticStrength="Rigid"/></Object>"""),
            ("counted", """
                <Object>
                  <ParticleSystemHaptics FireworkParticles="#Rockets" FireworkParticlesSubEmitter="#Sparks"/>
                  <Object Name="Rockets"><ParticleSystem Most="20" Duration="2" Rate="8" Delay=".3" PlaysAtStart="false"/></Object>
                  <Object Name="Sparks"><ParticleSystem Most="10" PlaysAtStart="false"/></Object>
                </Object>
                """));
        Service.Get<HapticService>().ToggleHaptics(true);
        Assert.Equal([.5f, 1.2f, 2], Felt("timed"));
        Assert.Equal([.8f, 1.3f, 1.8f, 2.3f], Felt("counted")); // 8 / (20 / 10) vibrations, spread over the 2 seconds after the delay

        float[] Felt(string template)
        {
            var times = new List<float>();
            double start = Time.Now;
            Device.Vibrated += Feel;
            var target = Assets.Load<SceneObject>(template).Instantiate();
            Step(400, .01f);
            Device.Vibrated -= Feel;
            target.Destroy();
            return [.. times];

            void Feel(int milliseconds, byte? strength) => times.Add(MathF.Round((float)(Time.Now - start), 1));
        }
    }

    public sealed class Reports : IAnalyticsEvents
    {
        public readonly List<string> Told = [];

        public void FireEvent(string eventName, Dictionary<string, object?> parameters, bool logging = false, object? eventContext = null) =>
            Told.Add($"{eventName} {string.Join(' ', parameters.Select(p => $"{p.Key}={p.Value}"))}");
    }

    public sealed class Board : IMatch3Service
    {
        public CoreMatch3Settings settings => throw new NotSupportedException();
        public ViewLibrary ViewLibrary => throw new NotSupportedException();
        public BoardUI? BoardUI => null;
        public BoardController? BoardController { get; } = new(new Match3Level(), TestBoard.Create("rg"), []);
        public bool AllowMovesWhileCascading => false;
        public bool AutoWin => false;
    }
}
