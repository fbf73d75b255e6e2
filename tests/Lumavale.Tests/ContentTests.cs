using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.UI;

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

    [Fact]
    public void Every_record_that_is_heard_exists_and_its_sound_has_the_parameters()
    {
        var rows = Assets.Load<AudioConfig>("framework/audio-config").audioEvents;
        Assert.NotEmpty(rows);
        Assert.Empty(rows.GroupBy(row => row.TypeName).Where(group => group.Count() > 1).Select(group => $"{group.Key} has several rows"));
        Assert.Empty(
            from row in rows
            let record = GameTypes.Find(row.TypeName)
            from problem in record == null ? ["there is no such record"] :
                from set in row.Parameters
                let parameter = row.MiddlewareEvent.Parameters.FirstOrDefault(p => p.Name == set.MiddlewareParameterName)
                where parameter == null || (set.Label != "" ? !parameter.Labels.Contains(set.Label) : record.GetMember(set.ParameterFieldName).Length == 0)
                select $"{set.MiddlewareParameterName} can't be set"
            select $"{row.TypeName}: {problem}");
    }
}
