namespace Lumavale.Match3.View;

/// <summary>A piece reaches the pendant, which still asks for more.</summary>
public readonly record struct CurtainLockHitEvent;

/// <summary>The last piece reaches the pendant, and the chain is pulled.</summary>
public readonly record struct CurtainLockHitFinalEvent;

public readonly record struct CurtainRollUpEvent;

/// <summary>The pendant comes off.</summary>
public readonly record struct CurtainLockShatterEvent;

/// <summary>The curtain is gone.</summary>
public readonly record struct CurtainBreakEvent;
