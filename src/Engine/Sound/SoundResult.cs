namespace Lumavale.Engine;

/// <summary>The result of a call. Sounds never throw: a game can go on without them.</summary>
public enum SoundResult { Ok, NoSuchEvent, NoSuchParameter, NoSuchLabel, Released }
