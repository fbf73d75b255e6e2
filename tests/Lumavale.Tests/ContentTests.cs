using Lumavale.Engine;

namespace Lumavale.Tests;

/// <summary>Everything authored, as the game finds it. A name that nobody has would be an error here, and a frozen level there.</summary>
public class ContentTests : GameTest
{
    public ContentTests() => Assert.True(ContentFolders.Open());

    /// <summary>The fixture fails with every error that is logged meanwhile: each names its file, line and field.</summary>
    [Fact]
    public void Every_asset_can_be_read()
    {
        foreach (string key in Assets.Keys<Asset>("")) Assets.Load(key, typeof(EngineObject));
    }

    [Fact]
    public void Every_animator_has_what_its_template_and_code_ask_of_it()
    {
        var problems = from key in Assets.Keys<SceneObject>("")
                       let template = Assets.Load(key, typeof(EngineObject)) as SceneObject
                       where template != null
                       from problem in AnimatorCheck.FindProblems(template)
                       select $"{key}: {problem}";
        Assert.Empty(problems);
    }
}
