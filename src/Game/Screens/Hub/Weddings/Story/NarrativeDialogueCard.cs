using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>One line of a dialogue, with its speaker beside it: the main character on the left, everybody else on the right.</summary>
public sealed class NarrativeDialogueCard : Component
{
    const float SecondsALetter = .022f;

    static readonly int narrativeCardAnimationState = Animator.Hash("Dialogue_Appear");

    public required UILocLabelTextMeshGroup nameLabel;
    public required UILocLabelTextMeshGroup dialogueLabel;
    public required Animator leftAnimator;
    public required Animator rightAnimator;

    [NotAuthored]
    public Animator? ActiveAnimator { get; private set; }

    public void Setup(NarrativeDialogue dialogue)
    {
        nameLabel.Set(dialogue.Character.CharacterName);
        dialogueLabel.Set(dialogue.Dialogue);
        TurnOffAllContainers();
        ActiveAnimator = dialogue.Character.IsMainCharacter ? leftAnimator : rightAnimator;
        ActiveAnimator.Speed = 1;
        ActiveAnimator.Object.SetActive(true);
        float seconds = LocManager.GetTextViaLocHashID(dialogue.Dialogue).Length * SecondsALetter;
        ActiveAnimator.Object.GetBelow<Figure>()!.Show(dialogue.Character, dialogue.Expression, seconds);
    }

    public ValueTask AwaitCardAnimationFinished()
    {
        if (ActiveAnimator == null) throw new InvalidOperationException("Have not chosen an active animator for narrative card.");
        return ActiveAnimator.WaitAnimationCompleteAsync(narrativeCardAnimationState);
    }

    public void TurnOffAllContainers()
    {
        leftAnimator.Object.SetActive(false);
        rightAnimator.Object.SetActive(false);
    }
}
