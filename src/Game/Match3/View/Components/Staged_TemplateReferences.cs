namespace Lumavale.Match3.View;

/// <summary>A template that switches parts on and off as its tile is worn down. It passes its stages from the last to the first, and skips none.</summary>
public abstract class Staged_TemplateReferences : Component
{
    int currentStage;

    public StageData[] Stages { get; set; } = [];

    /// <summary>Shows at once what the tile has lost already.</summary>
    public void OnCreated(int health)
    {
        currentStage = Stages.Length;
        while (IsNextStageDue(health))
        {
            currentStage--;
            var stage = Stages[currentStage];
            Switch(stage);
            foreach (var animator in stage.ObjectsToShow.SelectMany(shown => shown.GetAllBelow<Animator>()))
                if (animator.CurrentState is { Loops: false } entrance) animator.Play(entrance.Hash, normalizedTime: 1);
        }
    }

    public void OnCollected(int health)
    {
        while (IsNextStageDue(health))
        {
            currentStage--;
            ShowStage(Stages[currentStage]);
        }
    }

    protected abstract int StageOf(int health);

    protected virtual void ShowStage(StageData stage) => Tweens.Call(stage.Delay, () =>
    {
        if (!IsOn) return;
        Switch(stage);
        foreach (var particles in stage.ParticlesToPlay) particles.Play();
    });

    bool IsNextStageDue(int health) => currentStage > Math.Max(StageOf(health), 0);

    static void Switch(StageData stage)
    {
        foreach (var part in stage.ObjectsToHide) part.SetActive(false);
        foreach (var part in stage.ObjectsToShow) part.SetActive(true);
    }
}
