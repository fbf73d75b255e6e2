/*
 * Converts a profile to JSON and fills an existing one from it, member by member, with the same
 * options both ways.
 */
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lumavale.Utilities;

/// <summary>A profile as compact JSON in UTF-8, behind a byte-order mark. Files without the mark are read as well.</summary>
public sealed class JsonProfileSerialiser : IProfileSerialiser
{
    static readonly JsonSerializerOptions options = new(JsonHelper.Options) { IgnoreReadOnlyProperties = true };

    public bool SerialiseProfile(Stream output, DataProfile toSerialise)
    {
        output.Write(Encoding.UTF8.Preamble);
        // The run-time type is given so that members of derived classes are written, too.
        JsonSerializer.Serialize(output, toSerialise, toSerialise.GetType(), options);
        return true;
    }

    public bool DeserialiseProfile(Stream input, DataProfile toFill)
    {
        try
        {
            if (JsonHelper.Parse(new StreamReader(input).ReadToEnd()) is not JsonObject stored) return false;
            // Members that the JSON lacks keep the values they had in toFill, and unknown names
            // are ignored. A JsonException midway returns false but leaves the earlier members
            // set.
            foreach (var member in options.GetTypeInfo(toFill.GetType()).Properties)
                if (stored.TryGetPropertyValue(member.Name, out var value)) member.Set?.Invoke(toFill, value.Deserialize(member.PropertyType, options));
            return true;
        }
        catch (JsonException) { return false; }
    }
}
