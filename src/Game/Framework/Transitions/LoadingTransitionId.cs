namespace Lumavale.Framework;

/// <summary>What the player waits for while a loading transition covers the screen.</summary>
public enum LoadingTransitionId { EnterMatch3, NextMatch3Level, ExitMatch3, LogInNewUser, Other }
