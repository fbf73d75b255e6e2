namespace Lumavale.Framework;

public enum AudioMuteType { Pause, Unpause }

/// <summary>Asks for the game's audio to pause or to go on, as around a rewarded video.</summary>
public readonly record struct AudioPauseRequest(AudioMuteType MuteType);
