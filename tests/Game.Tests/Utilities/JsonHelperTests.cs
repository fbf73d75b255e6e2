/*
 * Checks the JSON helper: comparing, finding and shortening differences, patching, and filling
 * existing objects. Most cases are written as text, with Parse and Text changing single quotes to
 * double ones and back, so that inputs and expected results stay readable. Where a result is
 * compared as text, the order of its members matters too.
 */
using System.Text.Json.Nodes;

namespace Lumavale.Utilities;

public class JsonHelperTests
{
    /// <summary>
    /// Every single quote is replaced, so no sample can contain an apostrophe. The text null gives
    /// a null node.
    /// </summary>
    static JsonNode? Parse(string json) => JsonNode.Parse(json.Replace('\'', '"'));

    static string Text(JsonNode? value) => JsonHelper.ToText(value).Replace('"', '\'');

    /// <summary>
    /// The ignored name counts only at the top level, where it may differ or be missing; inside "a"
    /// a different time is a difference. A member that is null is not the same as a missing one,
    /// and arrays are compared in order.
    /// </summary>
    [Theory]
    [InlineData("{'a':1,'b':[1,{'c':null}]}", "{'b':[1,{'c':null}],'a':1}", null, true)]
    [InlineData("{'a':1,'time':2}", "{'a':1,'time':3}", "time", true)]
    [InlineData("{'a':1,'time':2}", "{'a':1}", "time", true)]
    [InlineData("{'a':{'time':2}}", "{'a':{'time':3}}", "time", false)]
    [InlineData("{'a':1}", "{'a':1,'b':null}", null, false)]
    [InlineData("[1,2]", "[2,1]", null, false)]
    [InlineData("1", "1.0", null, false)] // numbers of two kinds
    [InlineData("[1.5]", "[1.50]", null, true)]
    [InlineData("'1'", "1", null, false)]
    [InlineData("null", "null", null, true)]
    public void Equality_looks_at_all_but_the_order_of_members(string first, string second, string? ignored, bool equal)
    {
        Assert.Equal(equal, JsonHelper.BetterDeepEquals(Parse(first), Parse(second), ignored));
        // Run the other way round as well, because a member that only one side has must be noticed
        // from either side.
        Assert.Equal(equal, JsonHelper.BetterDeepEquals(Parse(second), Parse(first), ignored));
    }

    [Fact]
    public void A_date_equals_its_text() =>
        Assert.True(JsonHelper.BetterDeepEquals(JsonValue.Create(new DateTime(2030, 1, 1, 10, 0, 0, DateTimeKind.Utc)), "2030-01-01T10:00:00Z"));

    /// <summary>
    /// "+" holds what only the current value has and "-" what only the model has; the short lines
    /// read from old to new. Arrays are compared as sets: against [1,4], [1,2,2,3] gains [2,3],
    /// with 2 told once, and a mere change of order is no difference.
    /// </summary>
    [Theory]
    [InlineData("{'a':2}", "{'a':1}", "{'a':{'+':2,'-':1}}", "['a: 1 -> 2']")]
    [InlineData("{'b':1,'n':'x'}", "{'b':1,'o':{'c':1}}", "{'n':{'+':'x'},'o':{'-':{'c':1}}}", "['n: + 'x'','o: - {'c':1}']")]
    [InlineData("{'a':{'b':{'c':[1,2,2,3]}}}", "{'a':{'b':{'c':[1,4]}}}", "{'a':{'b':{'c':{'+':[2,3],'-':[4]}}}}", "['a.b.c: - [4]','a.b.c: + [2,3]']")]
    [InlineData("{'a':'1'}", "{'a':1}", "{'a':{'+':'1','-':1}}", "['a: 1 -> '1'']")]
    [InlineData("{'a':[2,1]}", "{'a':[1,2]}", "{}", "[]")]
    public void A_difference_tells_what_is_new_and_what_is_gone(string current, string model, string expected, string lines)
    {
        var diff = JsonHelper.FindDiff(Parse(current), Parse(model));
        Assert.Equal(expected, Text(diff));
        Assert.Equal(lines, Text(JsonHelper.CompressDiff(diff)));
    }

    [Fact]
    public void Long_texts_are_cut_and_records_inside_texts_are_opened()
    {
        string text = new('x', 300);
        // Cut to 50 characters and given its mark of 25, this would come to 75.
        string other = new('y', 60); // stays whole: with the mark, it would be longer
        var diff = JsonHelper.FindDiff(text, other);
        Assert.Equal(new string('x', 50) + "... Truncated(Length: 300)", diff["+"]!.GetValue<string>());
        Assert.Equal(other, diff["-"]!.GetValue<string>());

        string padding = new(' ', 60);
        // The doubled braces are escapes, so each value is a text that itself holds an object. The
        // difference goes into that object and names the coins, instead of showing two whole
        // texts.
        diff = JsonHelper.FindDiff(
            new JsonObject { ["save"] = $"{{{padding}\"coins\":5}}" }, new JsonObject { ["save"] = $"{{{padding}\"coins\":3}}" });
        Assert.Equal("{'save':{'coins':{'+':5,'-':3}}}", Text(diff));
    }

    [Fact]
    public void A_patch_merges_objects_and_replaces_everything_else()
    {
        var target = (JsonObject)Parse("{'a':{'b':1,'l':[1,2]},'n':1}")!;
        // Arrays are replaced whole, not merged, and null is stored as a value; it does not remove
        // the member, as it would in a JSON Merge Patch.
        JsonHelper.ApplyPatch(target, (JsonObject)Parse("{'a':{'c':2,'l':[3]},'n':null,'d':{'e':3}}")!);
        Assert.Equal("{'a':{'b':1,'l':[3],'c':2},'n':null,'d':{'e':3}}", Text(target));
    }

    /// <summary>
    /// Each member stands for one way of filling: a plain field, a nullable, a property that the
    /// document leaves out, an object without a setter, an array, a list, a table with number keys
    /// and a struct.
    /// </summary>
    sealed class Record
    {
        public int Number = 1;
        public int? Maybe = 4;
        public string Text { get; set; } = "kept";
        public Inner Inner { get; } = new();
        public int[] Array = [1];
        public List<int> List = [1];
        public Dictionary<int, string> Table = new() { [1] = "one", [2] = "two" };
        public Point Point = new() { X = 1, Y = 2 };
    }

    sealed class Inner
    {
        public bool First = true, Second = true;
    }

    /// <summary>
    /// As a struct it is filled as a copy, which has to be written back to the field; X must
    /// survive that.
    /// </summary>
    struct Point
    {
        public float X, Y;
    }

    [Fact]
    public void Filling_an_object_keeps_what_the_document_does_not_name()
    {
        var record = new Record();
        var inner = record.Inner;
        // Names match without regard to case, and the text '5' becomes a number. The array is
        // replaced but the list is added to; the table's key '2' is turned into the number 2 and
        // overwrites that entry only. Unknown names are passed over.
        JsonHelper.Populate(
            Parse("{'number':'5','Maybe':null,'INNER':{'second':false},'Array':[2],'List':[2],'Table':{'2':'zwei'},'Point':{'Y':9},'Unknown':1}"), record);

        Assert.Equal((5, null, "kept"), (record.Number, record.Maybe, record.Text));
        Assert.Same(inner, record.Inner);
        Assert.Equal((true, false), (inner.First, inner.Second));
        Assert.Equal([2], record.Array);
        Assert.Equal([1, 2], record.List);
        Assert.Equal(["one", "zwei"], record.Table.Values);
        Assert.Equal((1f, 9f), (record.Point.X, record.Point.Y));
    }
}
