using Lumavale.Outside.Embedded;

namespace Lumavale.Backend;

public class RecordTests
{
    [Theory]
    [InlineData("1.2.0", "a")]
    [InlineData("1.6.0", "c")] // the later beginning, and of those the later end
    [InlineData("3.0.0", "c")]
    [InlineData("0.9.0", null)]
    public void A_build_gets_the_versions_of_the_row_that_fits_best(string build, string? catalogue)
    {
        var table = JsonHelper.Parse("""
            [{ "AppVersionRange": "1.0.0", "CatalogVersion": "a" }, { "AppVersionRange": "1.5.0-1.9.0", "CatalogVersion": "b" },
             { "AppVersionRange": "1.5.0-3.0.0", "CatalogVersion": "c" }]
            """);
        if (catalogue == null) Assert.Throws<VersionException>(() => PlayFabVersionLookup.Choose(table, build));
        else Assert.Equal(catalogue, PlayFabVersionLookup.Choose(table, build).CatalogVersion);
    }

    [Theory]
    [InlineData("1.2.3.4", typeof(InvalidOperationException))]
    [InlineData("1.x", typeof(FormatException))]
    [InlineData("1.5.0-1.0.0", typeof(InvalidOperationException))]
    [InlineData("1.0.0-1.1.0-1.2.0", typeof(FormatException))]
    [InlineData("1.0.0-", typeof(ArgumentNullException))]
    public void A_mistyped_range_is_refused(string text, Type error) => Assert.Throws(error, () => new VersionRange(text));

    [Fact]
    public void Records_keep_the_names_that_the_backend_knows()
    {
        Assert.Equal("""{"DAW":{},"LLT":-1,"FCL":-1,"LSS":"","LSU":"","D":0,"LML":false,"LMT":0,"DB":0,"DM":false}""", Text(new UserSecondaryCoreData()));
        Assert.Equal(Text(new CoreData()), Text(new UserCoreData()));
        // What one side lacks, the other would take for a change, or lose.
        Assert.Equal(Text(JsonHelper.Parse(CoreRecord.Defaults)!), Text(new CoreData()));
        Assert.Equal(Text(JsonHelper.Parse(SecondaryRecord.Defaults)!), Text(new SecondaryCoreData()));
        Assert.Empty(User.OwnCoreMembers.Except(CoreRecord.SavedByGame));
        Assert.Empty(User.OwnSecondaryMembers.Except(SecondaryRecord.SavedByGame));
        // The backend knows UpdateStars as "NewUser", and no caller can change that.
        Assert.Equal("NewUser", JsonHelper.ToNode(new UpdateStars.Request { FunctionName = "Other" })!["FunctionName"]!.ToString());

        var response = new AzureResponseCommon();
        response.AddCurrencyChange(new { Balance = 1 });
        response.RemoveItem("x");
        Assert.Equal("""{"APICalls":0,"CommonResponseData":{"InventoryChanges":{"virtualCurrencyChanges":[{"Balance":1}],"removedItems":["x"]}}}""", Text(response));
        Assert.Equal("Grüße", AnonymousRequestUtility.Decrypt(AnonymousRequestUtility.Encrypt("Grüße", "a", "b"), "a", "b"));

        static string Text(object record) => JsonHelper.ToText(JsonHelper.ToNode(record));
    }
}
