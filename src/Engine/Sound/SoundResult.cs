namespace Lumavale.Engine;

/// <summary>What became of a call. Sound never throws: a game goes on without it.</summary>
public enum SoundResult { Ok, NoSuchEvent, NoSuchParameter, NoSuchLabel, Released }
