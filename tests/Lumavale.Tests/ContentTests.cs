using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.Match3.View;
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

        // The looks of the board's kinds name what they ask of their templates.
        var missing = from look in Assets.LoadAll<BaseViewArchetype>("")
                      let template = TypeTable.FindMember(look.GetType(), "Template")?.Get(look) as SceneObject
                      where template != null
                      from problem in AnimatorCheck.FindMissing(look.GetType(), template.GetBelow<Animator>(includeInactive: true))
                      select $"{look.Key}: {problem}";
        Assert.Empty(missing);
    }

    /// <summary>Code names assets and sounds by their keys ("pieces/bomb", "event:/ui/click"). Of a folder or the beginning of a key ("pieces/piece-") there must be something that begins so.</summary>
    [Fact]
    public void Every_key_in_the_code_exists()
    {
        var keys = Assets.Keys<EngineObject>("").Concat(Assets.Keys<Picture>("")).ToHashSet();
        var folders = keys.Select(key => key.Split('/')[0]).ToHashSet();
        Assert.Empty(
            from assembly in TypeTable.Assemblies
            where assembly != GetType().Assembly
            from text in TextsIn(assembly)
            let key = text.Replace("event:/", "sound/")
            where key.Contains('/') && folders.Contains(key.Split('/')[0]) && key.All(c => char.IsAsciiLetterLower(c) || char.IsAsciiDigit(c) || c is '/' or '-')
            let beginning = key[^1] is '/' or '-' ? key : key + "/"
            where !keys.Contains(key) && !keys.Any(k => k.StartsWith(beginning, StringComparison.Ordinal))
            select $"{assembly.GetName().Name}: {text}");
    }

    /// <summary>All that stands between quotes in the code.</summary>
    static IEnumerable<string> TextsIn(Assembly assembly)
    {
        using var file = new PEReader(File.OpenRead(assembly.Location));
        var reader = file.GetMetadataReader();
        for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = reader.GetNextHandle(text)) yield return reader.GetUserString(text);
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
