namespace Lumavale.Events;

// Events that play the race's sounds. Where one of the same name ends in "_Generic", the one without this ending is for Christmas.

public readonly record struct RaceEvent_FirstTimeMainPopup;

public readonly record struct RaceEvent_OpenWithAnimation;

public readonly record struct RaceEvent_OpenWithAnimation_Generic;

public readonly record struct RaceEvent_SleighMoveStart;

public readonly record struct RaceEvent_SleighMoveStart_Generic;

/// <summary>A rival bumps into its gift at the goal.</summary>
public readonly record struct RaceEvent_SleightHitAI;

public readonly record struct RaceEvent_SleightHitPlayer;

public readonly record struct RaceEvent_SleightHitPlayer_Generic;

public readonly record struct RaceEvent_HubProgressAddStart;

public readonly record struct RaceEvent_HubProgressAddHit;

public readonly record struct RaceEvent_HubProgressAddHitLast;

public readonly record struct RaceEvent_HubRankChange;

public readonly record struct RaceEvent_HubProgressUpdateWidgetAppear;

public readonly record struct RaceEvent_HubProgressUpdateWidgetRetract;

static class RaceCues
{
    public static void Fire<TChristmas, TGeneric>(object sender) where TChristmas : struct where TGeneric : struct
    {
        if (RaceEventScriptable.Current.Theme == EventTheme.Christmas) EventManager.Fire(sender, new TChristmas());
        else EventManager.Fire(sender, new TGeneric());
    }
}
