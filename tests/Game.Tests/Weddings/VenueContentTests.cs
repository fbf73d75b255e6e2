/*
 * Loads each venue in the order of the settings, checks its content, plays its end and then clears
 * all venues to see that its pictures are let go. Tasks, texts, sounds, rewards and icons are
 * checked on the loaded scene, while CheckStory goes through the narratives line by line. Several
 * checks gather the offending entries into a list that must be empty, so that a failure names
 * them.
 */
using Lumavale.Meta;
using Lumavale.Tests;

namespace Lumavale.Weddings;

/// <summary>Every venue, fetched and drawn as the game does it.</summary>
public class VenueContentTests : PlayerGameTest
{
    [Fact]
    public void Every_venue_has_all_that_its_folder_is_asked_for_and_lets_go_of_it()
    {
        Start();
        var venues = Service.Get<EnvironmentService>();
        foreach (var (index, id) in Service.Get<TaskService>().Settings.Environments.Select(venue => venue.EnvironmentID).Index())
        {
            StepUntil(venues.ShowEnvironmentAsync(id, true, true, true));
            var venue = venues.GetActiveEnvironmentScene(id)!;
            var items = venue.DecorationItems;
            // The marker file stands in the picture folder of a venue whose pictures come from the
            // server; only the first venue may lack it.
            bool picturesComeWithGame = !File.Exists(Path.Combine(Assets.Folders[0], venue.Folder.Pictures, "served.txt"));
            Assert.Equal(index == 0, picturesComeWithGame);
            Assert.Single(VenueFolder.All, other => Assets.Load<SceneObject>(other.Template).Get<EnvironmentScene>()!.Wedding == venue.Wedding);
            // Task ids must run 1, 2, 3 in the order of the list. The venue's id is on both sides
            // only to name the venue when the check fails.
            Assert.Equal((id, string.Join(' ', Enumerable.Range(1, items.Count))), (id, string.Join(' ', items.Select(item => item.TaskId))));
            // A task may need only earlier ones, which rules out circles.
            Assert.DoesNotContain(items, item => item.TaskDependencies.Any(needed => needed >= item.TaskId));
            // The last task needs as many tasks as there are others, so it can only come at the
            // end.
            Assert.Equal(items.Count - 1, items[^1].TaskDependencies.Length);
            Assert.Equal([], items.Select(item => item.Name).Append("name").Where(name => !LocManager.HasText(venue.Folder.Text(name))).Select(name => $"{id}.{name}"));
            // A null Sound means silence.
            Assert.All(items.SelectMany(item => item.Parts), part => Assert.NotNull(typeof(DecorationPlacedMaterial).GetField(part.Sound ?? "Default")));
            Assert.NotEmpty(venue.CompleteRewards.ToServerReward().Rewards);
            Assert.Equal(index == 0 ? [] : ["hub", "level"], venue.Folder.Music.Select(part => Path.GetFileName(part.Key))); // the game's own music belongs to the first
            Assert.True(venue.EnvironmentEmptyIcon.Exists() && venue.EnvironmentCompleteIcon.Exists() && Assets.Has<Picture>(venue.CoupleImageRef));
            CheckStory(venue);

            StepUntil(venue.PlayWeddingComplete());
            // Gathered before the venues are cleared, as the scene can't be asked afterwards.
            Picture[] pictures = [.. items.Select(item => item.IconSprite), .. venue.Object.GetAllBelow<Sprite>(includeInactive: true).Select(sprite => sprite.Picture!)];
            venues.ClearAllEnvironments();
            Assert.DoesNotContain(pictures, picture => picture.Exists() && picture.Key.StartsWith(venue.Folder.Pictures));
        }
    }

    static void CheckStory(EnvironmentScene venue)
    {
        Assert.True(venue is { CoupleMeetNarrative: { LeftPortraitCharacter: not null, RightPortraitCharacter: not null }, FinalNarrative: not null });
        // The final words follow the last task but one, unless that task has a story of its own.
        var early = venue.DecorationItems.SkipLast(1).ToList();
        // If another early task needs this one, it can't be the last but one to be done, so its
        // story can't collide with the final words.
        Assert.Empty(early.Where(item => item.TaskNarrative != null && !early.Exists(other => other.TaskDependencies.Contains(item.TaskId))).Select(item => item.TaskNarrative!.Key));
        foreach (var story in Assets.LoadAll<NarrativeTask>($"venues/{venue.EnvironmentID}/story"))
        {
            Assert.Contains(Path.GetFileName(story.Key), venue.DecorationItems.Select(item => item.Name).Concat(["meeting", "final"]));
            foreach (var line in story.NarrativeSteps)
            {
                var look = line.Character.GetCharacterIcon(line.Expression);
                // A fallback to another look would show in the name.
                Assert.Equal(line.Expression, look.ExpressionName);
                string[] layers = ["body", "head", "eyes-closed", "mouth-talk", "mouth-calm", "mouth-oh", "eyes-" + look.Eyes, "mouth-" + look.Mouth, "arm-" + look.Arm];
                Assert.DoesNotContain(layers.Select(layer => $"{line.Character.Figure}-{layer}"), key => !Assets.Has<Picture>(key));
            }
        }
    }
}
