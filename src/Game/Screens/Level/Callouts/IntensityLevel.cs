namespace Lumavale.Screens.Level;

/// <summary>How loud a callout is.</summary>
public enum IntensityLevel { Intenisty_1 = 1, Intenisty_2, Intenisty_3, Intenisty_4, Intenisty_5 }
