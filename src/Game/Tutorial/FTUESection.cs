namespace Lumavale.Tutorial;

/// <summary>One lesson: steps that run one after another. The files below <c>content/tutorial/sections</c>.</summary>
public sealed class FTUESection : Asset
{
    public required FTUESectionId sectionId;
    /// <summary>With any, it takes the place of the section of its id, for the players of these split tests.</summary>
    public List<string> abVariants = [];
    public bool requiresImmediateSave;
    [Items]
    public List<FTUEStep> steps = [];

    [NotAuthored]
    public FTUEStep? ActiveStep { get; private set; }

    public FTUESectionId SectionId => sectionId;

    public bool IsABVariant => abVariants.Count > 0;

    public bool GrantsServerItems => steps.Exists(step => step.GrantsServerItems);

    public bool RequiresImmediateSave => requiresImmediateSave || GrantsServerItems;

    public bool ShouldUseABVariant(IEnumerable<string> playerTags) =>
        IsABVariant ? abVariants.Intersect(playerTags).Any() : throw new InvalidOperationException("This FTUE section is not an AB variant section");

    /// <summary>Cancelled between two steps, it simply ends.</summary>
    public async Task RunSection(string sectionName, int sectionIndex, CancellationToken token)
    {
        foreach (var (index, step) in steps.Index())
        {
            if (token.IsCancellationRequested) return;
            if (step.IsLeftOut) continue;
            string name = step.Description is "" ? step.GetType().Name : step.Description;
            Log.TaskStart(Log.Severity.Trace, nameof(FTUEService), "FTUE Run Step: " + name);
            EventManager.Fire(this, new StartedFTUEStepEvent(sectionName, sectionIndex, index, name));
            ActiveStep = step;
            await step.RunStep(token);
            Log.TaskComplete(Log.Severity.Trace, nameof(FTUEService), "FTUE Run Step: " + name);
        }
        ActiveStep = null;
    }
}
