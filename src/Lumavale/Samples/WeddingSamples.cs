using Lumavale.Engine;
using Lumavale.Meta;
using Lumavale.Screens.Hub;

namespace Lumavale.Samples;

static class WeddingSamples
{
    [Sample("Narrative")]
    static void Meeting(PNL_Narrative panel) =>
        panel.Setup(Assets.Load<NarrativeTask>("venues/rose-garden/story/meeting"), showBackground: true, newWedding: false);

    [Sample("Narrative")]
    static void Remark(PNL_Narrative panel) => panel.Setup(
        Assets.LoadAll<NarrativeTask>("venues/rose-garden/story").First(story => !story.Key.EndsWith("/final") && !story.Key.EndsWith("/meeting")),
        showBackground: false, newWedding: false);

    [Sample("TaskList")]
    static void Gift(PNL_TaskList panel) => panel.OnPopupShown(_ => panel.UI_WeddingGiftClicked());
}
