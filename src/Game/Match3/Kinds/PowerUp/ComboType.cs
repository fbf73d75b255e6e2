/*
 * DiscoBallConversion puts both the value and its name as text into BombExplodeEvent, so renaming
 * a member changes that text.
 */
namespace Lumavale.Match3;

/// <summary>The combinations of two swapped power-ups.</summary>
public enum ComboType
{
    DoubleHoming = 0,
    HomingHorizontal = 1,
    HomingVertical = 2,
    DoubleRocket = 3,
    DoubleLarge = 4,
    LargeHoming = 5,
    LargeRocket = 6,
    DiscoHoming = 7,
    DiscoRocket = 8,
    DiscoLarge = 9,
    DoubleDisco = 10,
}
