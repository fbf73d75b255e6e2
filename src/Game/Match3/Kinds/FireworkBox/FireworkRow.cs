namespace Lumavale.Match3;

/// <summary>One of a colour's two fireworks. Its number says how many of the colour are left once it has gone.</summary>
public enum FireworkRow { Upper = 0, Lower = 1 }
