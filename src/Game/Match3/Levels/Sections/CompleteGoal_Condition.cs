namespace Lumavale.Match3;

/// <summary>A goal that counts only while its section is in play, and ends it.</summary>
public sealed class CompleteGoal_Condition : SectionProgressionCondition
{
    public Goal? Goal { get; set; }

    public override int SettingsHash => Goal?.SettingsHash ?? 0;

    public override bool CanProgress(BoardController controller) => throw new NotImplementedException();

    public override void DeserializeBinary(Stream stream, BinarySerializeData data) => throw new NotImplementedException();
}
