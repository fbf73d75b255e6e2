namespace Lumavale.Events;

public enum PartyQuestEventState { Disabled, NotStarted, InCompetition, OnCooldown, Finished }
