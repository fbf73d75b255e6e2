namespace Lumavale.Screens.Level;

/// <summary>The things that a player can lose by giving up a level, in the order in which they are shown.</summary>
public enum LossKind { WinStreak, PartyQuest, Lottery, Versus, Race, CascadeProgress, CascadePoints, DailyRush }
