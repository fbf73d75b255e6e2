namespace Lumavale.Match3;

/// <summary>So many falling collectables must have reached the bottom of the section.</summary>
public sealed class DropGravityCollectable_Condition : SectionProgressionCondition
{
    public int DropCount { get; set; }

    public override int SettingsHash => DropCount;

    public override bool CanProgress(BoardController controller) => throw new NotImplementedException();

    public override void DeserializeBinary(Stream stream, BinarySerializeData data) => throw new NotImplementedException();
}
