namespace Lumavale.Framework;

/// <summary>The sound materials of a placed decoration; a sound cue without one uses <see cref="Default"/>.</summary>
public static class DecorationPlacedMaterial
{
    public const string Default = nameof(Default);
    public const string Wood = nameof(Wood);
    public const string Grass = nameof(Grass);
    public const string Plant = nameof(Plant);
    public const string PlantSoft = nameof(PlantSoft);
    public const string GrassLarge = nameof(GrassLarge);
    public const string PlantLarge = nameof(PlantLarge);
    public const string Furniture = nameof(Furniture);
    public const string LargeFurniture = nameof(LargeFurniture);
    public const string Stone = nameof(Stone);
    public const string StoneSmall = nameof(StoneSmall);
    public const string StoneLarge = nameof(StoneLarge);
    public const string Hedge = nameof(Hedge);
    public const string Ribbon = nameof(Ribbon);
    public const string Chair = nameof(Chair);
    public const string Water = nameof(Water);
    public const string Whoosh1 = nameof(Whoosh1);
    public const string Whoosh2 = nameof(Whoosh2);
    public const string Whoosh3 = nameof(Whoosh3);
    public const string Flower = nameof(Flower);
    public const string FlowerLarge = nameof(FlowerLarge);
    public const string Metal = nameof(Metal);
    public const string LargeMetal = nameof(LargeMetal);
    public const string Glass = nameof(Glass);
    public const string Cloth = nameof(Cloth);
    public const string ClothLarge = nameof(ClothLarge);
    public const string Cuttlery = nameof(Cuttlery);
    public const string Plate = nameof(Plate);
    public const string Cake = nameof(Cake);
    public const string Ceramic = nameof(Ceramic);
    public const string FairyLight = nameof(FairyLight);
    public const string LongRug1 = nameof(LongRug1);
    public const string LongRug2 = nameof(LongRug2);
    public const string LongRug3 = nameof(LongRug3);
    public const string LongRug4 = nameof(LongRug4);
    public const string Pop = nameof(Pop);
    public const string ImpactA = nameof(ImpactA);
    public const string ImpactB = nameof(ImpactB);
    public const string ImpactBalloonCombo = nameof(ImpactBalloonCombo);
    public const string BalloonInflate = nameof(BalloonInflate);
}
