namespace Lumavale.Match3.View;

/// <summary>A mailbox was hit and will send a letter.</summary>
public readonly record struct MailboxHitEvent;
