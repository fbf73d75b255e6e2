namespace Lumavale.Events;

/// <summary>Fires the events that play the sounds of the offer's screen. Each sound has an event for each look, so that a season can have its own.</summary>
static class OfferCues
{
    public static void ClickLockedReward(object sender) => Fire<
        EndlessOffer_ClickLockedReward_Generic, EndlessOffer_ClickLockedReward,
        EndlessOffer_ClickLockedReward_BlackFriday, EndlessOffer_ClickLockedReward_ValentinesDay>(sender);

    public static void ButtonDisappear(object sender) => Fire<
        EndlessOffer_ButtonDisappear_Generic, EndlessOffer_ButtonDisappear,
        EndlessOffer_ButtonDisappear_BlackFriday, EndlessOffer_ButtonDisappear_ValentinesDay>(sender);

    public static void TrayDisappear(object sender) => Fire<
        EndlessOffer_TrayDisappear_Generic, EndlessOffer_TrayDisappear,
        EndlessOffer_TrayDisappear_BlackFriday, EndlessOffer_TrayDisappear_ValentinesDay>(sender);

    public static void TrayStartJump(object sender) => Fire<
        EndlessOffer_TrayStartJump_Generic, EndlessOffer_TrayStartJump,
        EndlessOffer_TrayStartJump_BlackFriday, EndlessOffer_TrayStartJump_ValentinesDay>(sender);

    public static void TrayEndJump(object sender) => Fire<
        EndlessOffer_TrayEndJump_Generic, EndlessOffer_TrayEndJump,
        EndlessOffer_TrayEndJump_BlackFriday, EndlessOffer_TrayEndJump_ValentinesDay>(sender);

    public static void LockDestroy(object sender) => Fire<
        EndlessOffer_LockDestroy_Generic, EndlessOffer_LockDestroy,
        EndlessOffer_LockDestroy_BlackFriday, EndlessOffer_LockDestroy_ValentinesDay>(sender);

    public static void RewardShown(object sender) => Fire<
        EndlessOffer_RewardShown_Generic, EndlessOffer_RewardShown,
        EndlessOffer_RewardShown_BlackFriday, EndlessOffer_RewardShown_ValentinesDay>(sender);

    static void Fire<TDefault, THalloween, TBlackFriday, TValentinesDay>(object sender)
        where TDefault : struct where THalloween : struct where TBlackFriday : struct where TValentinesDay : struct
    {
        switch (EndlessOfferScriptable.Current?.Theme)
        {
            case EndlessOfferSkin.Halloween: EventManager.Fire(sender, default(THalloween)); break;
            case EndlessOfferSkin.BlackFriday: EventManager.Fire(sender, default(TBlackFriday)); break;
            case EndlessOfferSkin.ValentinesDay: EventManager.Fire(sender, default(TValentinesDay)); break;
            default: EventManager.Fire(sender, default(TDefault)); break;
        }
    }
}

// The events without a suffix belong to Halloween.

public readonly record struct EndlessOffer_ClickLockedReward_Generic;
public readonly record struct EndlessOffer_ClickLockedReward;
public readonly record struct EndlessOffer_ClickLockedReward_BlackFriday;
public readonly record struct EndlessOffer_ClickLockedReward_ValentinesDay;

public readonly record struct EndlessOffer_ButtonDisappear_Generic;
public readonly record struct EndlessOffer_ButtonDisappear;
public readonly record struct EndlessOffer_ButtonDisappear_BlackFriday;
public readonly record struct EndlessOffer_ButtonDisappear_ValentinesDay;

public readonly record struct EndlessOffer_TrayDisappear_Generic;
public readonly record struct EndlessOffer_TrayDisappear;
public readonly record struct EndlessOffer_TrayDisappear_BlackFriday;
public readonly record struct EndlessOffer_TrayDisappear_ValentinesDay;

public readonly record struct EndlessOffer_TrayStartJump_Generic;
public readonly record struct EndlessOffer_TrayStartJump;
public readonly record struct EndlessOffer_TrayStartJump_BlackFriday;
public readonly record struct EndlessOffer_TrayStartJump_ValentinesDay;

public readonly record struct EndlessOffer_TrayEndJump_Generic;
public readonly record struct EndlessOffer_TrayEndJump;
public readonly record struct EndlessOffer_TrayEndJump_BlackFriday;
public readonly record struct EndlessOffer_TrayEndJump_ValentinesDay;

public readonly record struct EndlessOffer_LockDestroy_Generic;
public readonly record struct EndlessOffer_LockDestroy;
public readonly record struct EndlessOffer_LockDestroy_BlackFriday;
public readonly record struct EndlessOffer_LockDestroy_ValentinesDay;

public readonly record struct EndlessOffer_RewardShown_Generic;
public readonly record struct EndlessOffer_RewardShown;
public readonly record struct EndlessOffer_RewardShown_BlackFriday;
public readonly record struct EndlessOffer_RewardShown_ValentinesDay;
