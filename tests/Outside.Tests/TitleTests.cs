/*
 * Checks how loading the title's content copes with slips by its authors: a name that can be
 * guessed is reported and mended, and one that can't takes along only what depends on it. Each
 * test calls Load, which swaps one piece of a small catalogue, writes it with a data document into
 * a content folder and returns the title with the errors. The tests then compare the messages and
 * what was still loaded.
 */
using Lumavale.Outside.Embedded;

namespace Lumavale.Tests;

public class TitleTests : GameTest
{
    const string Catalogue = """
        <TitleContent>
          <StartingBalances><Item Key="CN">1</Item><Item Key="ST">1</Item></StartingBalances>
          <Sets><Item Key="B">booster_hammer, booster_arrow</Item></Sets>
          <Rivals/>
          <Catalogue>
            <Item Id="booster_hammer" Class="booster" CustomData='{ "BoosterType": "Hammer" }'/>
            <Item Id="booster_arrow" Class="booster"/>
            <Item Id="infinite_lives_60_min" Class="infinite_lives" Minutes="60" Group="infinite_lives"/>
            <Item Id="Hammer3" Class="booster_pack" Coins="1500" Contents="3 booster_hammer"/>
            <Item Id="gift_level_5" Class="reward_bundle" Contents="3 booster_arrow"/>
            <Item Id="picnic" Class="store_bundle" Cents="199" Contents="5 CN, B, infinite_lives_60_min"/>
            <Item Id="feast" Class="store_bundle" Cents="299" Contents="9 CN, 2 B"/>
          </Catalogue>
        </TitleContent>
        """;

    /// <summary>What is sold and given stays whole, or one letter would take the shop along.</summary>
    [Theory]
    [InlineData("Id=\"booster_hammer\"", "Id=\"booster_hamer\"", "(6): Catalogue: booster_hamer: There is no \"booster_hamer\", but \"booster_hammer\"")]
    [InlineData("Class=\"booster\" CustomData", "Class=\"\" CustomData", "(6): Class: \"\" is none of ")]
    [InlineData("\"BoosterType\": \"Hammer\"", "\"BoosterType\": \"Hamer\"", "(6): Catalogue: booster_hammer: CustomData: The BoosterType is \"Hammer\", not \"Hamer\"")]
    [InlineData("\"B\">booster_hammer", "\"B\">booster_hamer", "(3): Sets: B: There is no \"booster_hamer\", but \"booster_hammer\"")]
    [InlineData("booster_hammer, booster_arrow", "booster_hammer booster_arrow,", "(3): Sets: B: There must be one comma between two: \"booster_hammer, booster_arrow\"")]
    [InlineData("5 CN, B, ", "5  CN; B ", "(11): Catalogue: picnic: Contents: There must be one comma between two: ")]
    [InlineData("Key=\"B\"", "Key=\"V\"", "(11): Catalogue: picnic: Contents: There is no \"B\", but \"V\"")]
    [InlineData("Minutes=\"60\"", "Minutes=\"6O\"", "(8): Minutes: \"6O\" is no whole number")]
    [InlineData("Group=\"infinite_lives\"", "Group=\"infinite_live\"", "(8): Catalogue: infinite_lives_60_min: Group: \"infinite_live\" doesn't begin its Id")]
    [InlineData("Id=\"Hammer3\"", "Id=\"Hamer3\"", "(9): Catalogue: Hamer3: The game asks for 3 booster_hammer as \"Hammer3\"")]
    [InlineData("Id=\"gift_level_5\"", "Id=\"gift_level5\"", "(10): Catalogue: gift_level5: There is no \"gift_level5\", but \"gift_level_5\"")]
    public void A_misspelt_name_takes_nothing_along(string right, string wrong, string told)
    {
        var title = Load(right, wrong, out var errors);
        // One slip gives one error, even where other entries refer to the misspelt name, as the
        // set B and Hammer3 do to booster_hammer.
        Assert.Contains(told, Assert.Single(errors));
        // The set B stands for its two boosters. With the lives that makes three items, while the
        // 5 CN are no item.
        Assert.Equal(["booster_hammer", "booster_arrow", "infinite_lives_60_min"], title.Find("picnic")!.Bundle!.BundledItems);
        // 60 minutes in seconds, also in the case where the attribute has a letter O for the zero.
        Assert.Equal(3600u, title.Find("infinite_lives_60_min")!.Consumable!.UsagePeriod);
        // An amount is written out as repeated items, so "3 booster_hammer" counts as 3.
        Assert.Equal(("booster_hammer", 3), (title.Booster("Hammer").ItemId, title.Find("Hammer3")!.Bundle!.BundledItems!.Count));
        Assert.Equal(3, title.Find("gift_level_5")!.Bundle!.BundledItems!.Count);
    }

    [Fact]
    public void A_misspelt_document_is_found_and_a_gift_without_one_thing_is_still_one()
    {
        var title = Load("Contents=\"3 booster_arrow\"", "Contents=\"7 CN, cake\"", out var errors, "1_ServerSetings");
        Assert.Equal(["1_QVConfig", "1_ServerSettings", "Versions2"], title.Data.Keys.Order());
        // The unknown cake is dropped but the coins stay, so the gift exists with no items and 7
        // CN.
        Assert.Equal((0, 7u), (title.Find("gift_level_5")!.Bundle!.BundledItems!.Count, title.Find("gift_level_5")!.Bundle!.BundledVirtualCurrencies!["CN"]));
        Assert.Equal(2, errors.Length);
    }

    [Fact]
    public void What_cant_be_guessed_is_told_once_for_all_that_goes_with_it()
    {
        var title = Load("<Item Key=\"B\">booster_hammer, booster_arrow</Item>", "", out var errors);
        Assert.Contains("(11): Catalogue: picnic: Contents: B is unknown", Assert.Single(errors));
        Assert.Equal((null, null), (title.Find("picnic"), title.Find("feast")));
        Assert.Same(title.WhyLeftOut("picnic"), title.WhyLeftOut("feast"));
    }

    /// <param name="errors">Without the one about all that this small catalogue lacks.</param>
    Title Load(string right, string wrong, out string[] errors, string document = "1_ServerSettings")
    {
        // Without this, a piece that no longer occurs in the catalogue would leave it unchanged,
        // and the test would try nothing. Replace changes every occurrence, so the piece should be
        // long enough to occur once.
        Assert.Contains(right, Catalogue);
        Author(("backend/title/shop", Catalogue.Replace(right, wrong)), ("backend/title/data", $$"""
            <TitleContent><Data>
              <Item Key="1_QVConfig">{}</Item><Item Key="{{document}}">{}</Item><Item Key="Versions2">[{ "AppVersionRange": "0.0.1", "TitleDataVersionKey": "1" }]</Item>
            </Data></TitleContent>
            """));
        var title = Title.Load();
        // Taking the errors also empties the log's list, which Dispose demands. The filter drops
        // only messages with "There is no" straight after "Catalogue: "; those about one entry
        // have its Id between and remain.
        errors = [.. TakeErrors().Where(error => !error.Contains("Catalogue: There is no"))];
        return title;
    }
}
