namespace Lumavale.Screens.Level;

/// <summary>Strength of a callout. It decides about the size and the effects.</summary>
public enum IntensityLevel { Intenisty_1 = 1, Intenisty_2, Intenisty_3, Intenisty_4, Intenisty_5 }
