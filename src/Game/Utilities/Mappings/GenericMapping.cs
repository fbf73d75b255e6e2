namespace Lumavale.Utilities;

/// <summary>One line of an authored table whose keys may repeat or whose order counts; see <see cref="GenericMappingUtility"/>.</summary>
public class GenericMapping<TKey, TValue>
{
    public TKey? key;
    public TValue? value;

    public override string ToString() => $"{key} -> {value}";
}
