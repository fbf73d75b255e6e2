namespace Lumavale.Outside;

/// <summary>What can go wrong with a call to an outside service.</summary>
public enum Fault
{
    /// <summary>The service refuses, and would refuse again.</summary>
    Refused,

    /// <summary>The request never arrives.</summary>
    LostBefore,

    /// <summary>The request is carried out, and its answer never arrives.</summary>
    LostAfter,

    /// <summary>The request is carried out, and its answer takes <see cref="OutsideWorld.LateFrames"/>.</summary>
    Late,

    /// <summary>The request arrives twice; the caller gets the second answer.</summary>
    Doubled,

    /// <summary>The service no longer knows the caller.</summary>
    TicketExpired,

    /// <summary>The service is down for the moment.</summary>
    Outage,

    /// <summary>Nothing is carried out, and no answer ever comes; the client may give up.</summary>
    Hangs,
}
