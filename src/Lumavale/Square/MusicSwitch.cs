using Lumavale.Engine;

namespace Lumavale;

/// <summary>Plays the town's music while it is there; a touch on its button turns it off and on.</summary>
public sealed class MusicSwitch : Component
{
    SoundInstance? music;

    /// <summary>Fades while the music is off.</summary>
    public required UIImage Icon { get; set; }

    public void Toggle()
    {
        Sounds.Music.IsMuted = !Sounds.Music.IsMuted;
        Icon.Tint = Icon.Tint.WithAlpha(Sounds.Music.IsMuted ? .4f : 1);
    }

    protected override void OnEnable()
    {
        music = Sounds.Create("event:/music/music");
        music?.Set("GameState", "Hub");
        music?.Start();
    }

    protected override void OnDisable() => music?.Stop();
}
