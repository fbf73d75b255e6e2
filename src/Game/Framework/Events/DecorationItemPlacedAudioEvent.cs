namespace Lumavale.Framework;

/// <summary>A decoration was placed; the material is a name of <see cref="DecorationPlacedMaterial"/>.</summary>
public readonly record struct DecorationItemPlacedAudioEvent(string DecorationMaterialType);
