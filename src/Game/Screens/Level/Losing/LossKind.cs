namespace Lumavale.Screens.Level;

/// <summary>The things that a player can lose by giving up a level. Their order decides which are shown first.</summary>
public enum LossKind { WinStreak, PartyQuest, Lottery, Versus, Race, CascadeProgress, CascadePoints, DailyRush }
