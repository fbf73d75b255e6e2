using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using static Lumavale.Backend.RequirementOperator;

namespace Lumavale.Backend;

/// <summary>
/// One condition that operators write into the catalogue: a prefix, its parameter, an operator and a value, such as <c>Match3>=20</c> or
/// <c>BT_starter&lt;86400</c>. Conditions joined by "||" are alternatives; when there is an array of texts, all of them must hold. This file reads
/// conditions, the other one checks them.
/// </summary>
/// <param name="ItemID">The item whose custom data holds the condition.</param>
/// <param name="RequirementID">The prefix; empty for a condition that never holds.</param>
/// <param name="Lhs">The prefix's parameter.</param>
/// <param name="Rhs">The value to compare with.</param>
/// <param name="LhsModulo">When set, the player's number modulo this is compared.</param>
public sealed partial record OverrideRequirement(string ItemID, string RequirementID, string Lhs, string Rhs, RequirementOperator Op, int? LhsModulo = null)
{
    static readonly char[] operatorCharacters = [.. "<>=!"];

    /// <summary>True when an alternative of every group holds, or when there are no groups. All groups are checked, so that a fault in any is logged.</summary>
    public static bool Holds(JsonNode? requirement, string itemID) =>
        GetAndRequirements(requirement, itemID).Count(group => !group.Any(alternative => alternative.CheckRequirement())) == 0;

    /// <summary>The groups of alternatives; none of them is empty.</summary>
    public static List<List<OverrideRequirement>> GetAndRequirements(JsonNode? value, string itemID)
    {
        var kind = value?.GetValueKind() ?? JsonValueKind.Null;
        if (kind is not (JsonValueKind.String or JsonValueKind.Array))
            throw new FormatException($"Invalid requirement token type found {JsonHelper.ToText(value)}:{kind}");
        IEnumerable<JsonNode?> conjuncts = value is JsonArray all ? all : new[] { value };
        return [.. conjuncts.Select(conjunct => GetOrRequirements(conjunct, itemID)).Where(group => group.Count > 0)];
    }

    public static List<OverrideRequirement> GetOrRequirements(JsonNode? value, string itemID)
    {
        if (value?.GetValueKind() == JsonValueKind.String)
            return [.. value.GetValue<string>().Split("||", StringSplitOptions.RemoveEmptyEntries)
                .Select(token => Parse(token, itemID)).OfType<OverrideRequirement>()];
        EngineLog.Error($"Invalid requirement string {JsonHelper.ToText(value)}");
        return [];
    }

    /// <summary>A condition with an unknown prefix is null, and left out. One without an operator never holds.</summary>
    static OverrideRequirement? Parse(string token, string itemID)
    {
        int first = token.IndexOfAny(operatorCharacters);
        int end = token.LastIndexOfAny(operatorCharacters) + 1;
        if (first < 0)
        {
            EngineLog.Error($"Invalid requirement string '{token}', cannot find conditional operator!");
            return new(itemID, "", "", "", EqualTo);
        }
        var op = token[first..end] switch
        {
            "=" or "==" => EqualTo,
            "!=" => NotEqualTo,
            ">" => GreaterThan,
            "<" => LessThan,
            ">=" => GreaterThanOrEqualTo,
            "<=" => LessThanOrEqualTo,
            "===" => ExactEqualTo,
            "!==" => NotExactEqualTo,
            var text => throw new FormatException($"Invalid operator string '{text}'"),
        };
        if (checks.Keys.FirstOrDefault(known => token.StartsWith(known, StringComparison.OrdinalIgnoreCase)) is not { } prefix)
        {
            EngineLog.Warning("No requirement type found: " + token[..first]);
            return null;
        }
        string[] parameter = token[prefix.Length..first].Split('%', 2);
        int? modulo = parameter.Length == 1 ? null : Number(parameter[1], $"Failed to parse modulo string for requirement {token} in item {itemID}");
        return new(itemID, prefix, parameter[0], token[end..], op, modulo);
    }

    static int Number(string text, string error) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : throw new FormatException(error);
}
