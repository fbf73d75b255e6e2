namespace Lumavale.Tutorial;

/// <summary>The sections of the tutorial. Numbers and names are stored with the player.</summary>
public enum FTUESectionId
{
    SwipeMechanic = 1, HammerClaim, HammerUse, FireworkClaim, FireworkUse, ArrowClaim, ArrowUse, GloveClaim, GloveUse, MergeRocket,
    MergeBomb, Petals, BoosterActivation, MailBox, SweetTray, HoneyComb, Plate, Bush, Pigeon, Lantern,
    Juice, TaskList, TaskList2, TaskList3, Chains, Stone, PerfumeBottle, Ringbox, Ivy, MetalBox,
    ColouredBox, Curtains, IceCube, Donuts, MergePowerup, Medallions, Gemstone, FireworkBox, CookieJar, Birdhouse,
    Lightbulbs, Ribbon, Butterfly, SodaBottle, Crystal, DailyRush, DailyRush_Weekly, WinStreak_OldPlayers, WinStreak_NewPlayers, PicnicBasket,
}
