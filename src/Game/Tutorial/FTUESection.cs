namespace Lumavale.Tutorial;

/// <summary>One lesson of the tutorial: steps that run one after another. The sections lie below <c>content/tutorial/sections</c>.</summary>
public sealed class FTUESection : Asset
{
    public required FTUESectionId sectionId;
    /// <summary>The split tests whose players get this section in place of the normal one with the same id; empty for a normal section.</summary>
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

    /// <summary>Runs the steps. If it is cancelled between two of them, it returns without an exception.</summary>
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
