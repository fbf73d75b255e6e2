namespace Lumavale.Match3;

/// <summary>Which of a colour's two fireworks is meant; its number is how many of the colour are left once it has gone.</summary>
public enum FireworkRow { Upper = 0, Lower = 1 }
