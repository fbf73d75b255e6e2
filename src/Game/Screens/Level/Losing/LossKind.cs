namespace Lumavale.Screens.Level;

/// <summary>What giving up a level can cost, in the order in which it is told.</summary>
public enum LossKind { WinStreak, PartyQuest, Lottery, Versus, Race, CascadeProgress, CascadePoints, DailyRush }
