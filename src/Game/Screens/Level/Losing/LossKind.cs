namespace Lumavale.Screens.Level;

/// <summary>The things that a player can lose by giving up a level. An earlier one is shown by an earlier press.</summary>
public enum LossKind { WinStreak, PartyQuest, Lottery, Versus, Race, CascadeProgress, CascadePoints, DailyRush }
