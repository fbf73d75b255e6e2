/*
 * Checks that ForgivingJson.Read repairs damaged JSON text: one theory breaks correct documents
 * sign by sign, the other gives fixed texts with the exact result expected.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Lumavale.Outside.Embedded;

namespace Lumavale.Tests;

public class ForgivingJsonTests
{
    const string Patch = """
          {
            "Settings": {
              "Override": { "Logging": { "MaxLines": 8 } },
              "ConditionalOverride newcomers": { "Condition": "Match3Level=1", "Override": { "Level": 8 } }
            },
            "Remote": {
              "Override": { "values": { "Packs": "false" } },
              "Days": [1, 2.5, true]
            }
          }
        """;

    /// <summary>Commas, colons, quotes and brackets. But nobody can tell "[1, 2]" from "1, 2" and "[[1, 2]]".</summary>
    [Theory]
    [InlineData("""{ "BoosterType": "Hammer", "ItemType": "booster", "Order": 3 }""", JsonValueKind.Object)]
    [InlineData("""[{ "AppVersionRange": "0.0.1", "TitleDataVersionKey": "1" }]""", JsonValueKind.Array)]
    [InlineData(Patch, JsonValueKind.Object)]
    public void Any_sign_may_be_missing_or_stand_there_twice(string document, JsonValueKind kind)
    {
        // The strict parser supplies the expected value, and both sides go through ToJsonString,
        // so spacing and line breaks can't cause a difference.
        string right = JsonNode.Parse(document)!.ToJsonString();
        for (int i = 0; i < document.Length; i++)
        {
            // An opening square bracket is left alone in objects, because without it a list can't
            // be told from loose values; in the array document it is tested too.
            if (!",:\"{}[]".Contains(document[i]) || kind == JsonValueKind.Object && document[i] == '[') continue;
            // For the colon in "Order": 3 the two slips are "Order" 3 and "Order":: 3, and both
            // must still give the number 3.
            foreach (string slip in (string[])[document.Remove(i, 1), document.Insert(i, document[i..(i + 1)])])
                Assert.True(ForgivingJson.Read(slip, kind).ToJsonString() == right, slip);
        }
    }

    [Theory]
    [InlineData("", "{}")]
    [InlineData("Hammer", "{}")]
    [InlineData("{ “BoosterType”: “Hammer” }", """{"BoosterType":"Hammer"}""")]
    [InlineData("""{ "a": "It's \"so\": [1, 2]", "b": , "c": tru }""", """{"a":"It\u0027s \u0022so\u0022: [1, 2]","c":"tru"}""")]
    public void What_is_left_is_read(string text, string expected) => Assert.Equal(expected, ForgivingJson.Read(text, JsonValueKind.Object).ToJsonString());
}
