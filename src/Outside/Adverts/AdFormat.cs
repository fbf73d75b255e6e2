namespace Lumavale.Outside.Adverts;

public enum AdFormat { AppOpen, Banner, Interstitial, Rewarded, MRec }
