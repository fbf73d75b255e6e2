using System.Numerics;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>A task in the list, with its price on a button. The list plays the card's animations, in the order in which they stand here.</summary>
public sealed class UI_TaskCard : Component
{
    static readonly int squidgeParamater = Animator.Hash("OnImpact"), disappearParamater = Animator.Hash("OnComplete");
    static readonly int disappearImmediateParamater = Animator.Hash("DisappearImmediate");
    static readonly int disappearStateName = Animator.Hash("Button_Disappear"), disappearedStateName = Animator.Hash("Button_DisappearIdle");

    public required UILocLabelTextMeshGroup nameLabel;
    public required UILocLabelTextMeshGroup rewardLabel;
    public required ImageGroup taskIconImage;

    /// <summary>The price of a task that the player can pay, and the price of any other.</summary>
    public required PriceButton CallingPrice { get; set; }
    public required PriceButton QuietPrice { get; set; }
    public required Animator buttonSquidgeAnimator;
    public required SceneObject claimButton;
    public required SceneObject standardContainer;
    public required TweenAnimator completeContainer;
    public required ParticleSystem completePfx;
    public required UIGroup cardCanvasGroup;
    public required UILayoutElement cardLayoutElement;

    /// <summary>Durations in seconds.</summary>
    public float fadeInDuration = .25f, fadeOutDuration = .25f, afterCurveYScaleDuration = .25f;

    /// <summary>The scale from which the card grows, and to which it shrinks.</summary>
    public float SmallScale { get; set; } = .6f;

    public event Action<UI_TaskCard, DecorationItem>? onClick;

    [NotAuthored]
    public DecorationItem? AssignedDecoration { get; private set; }

    public UIButton CostButton => Price.Button;

    /// <summary>Where the stars of the price land.</summary>
    public SceneObject CostButtonTransform => Price.Icon.Object;

    /// <summary>Where the coins of the reward start.</summary>
    public SceneObject RewardFromTransform => claimButton;

    public bool CanBeBought => AssignedDecoration.Exists() && !AssignedDecoration.IsTaskComplete() && AssignedDecoration.CanAffordTask();

    PriceButton Price => CallingPrice.Object.ActiveSelf ? CallingPrice : QuietPrice;

    /// <param name="_onClick">Replaces all earlier listeners.</param>
    public void Setup(DecorationItem _decoItem, Action<UI_TaskCard, DecorationItem> _onClick)
    {
        AssignedDecoration = _decoItem;
        onClick = _onClick;
        nameLabel.Set(_decoItem.TaskDisplayName);
        rewardLabel.Set("Wedding_Plus", [LocSubstring.Number(_decoItem.TaskCoinReward)]);
        taskIconImage.Sprite = _decoItem.IconSprite;
        ShowPrice();
    }

    public void ShowPrice()
    {
        bool canAfford = AssignedDecoration!.CanAffordTask();
        CallingPrice.Object.SetActive(canAfford);
        QuietPrice.Object.SetActive(!canAfford);
        Price.SetPrice(AssignedDecoration.TaskStarCost, canAfford);
    }

    public void UI_TryDoTask() => onClick?.Invoke(this, AssignedDecoration!);

    /// <summary>Lets the card appear; at once when cancelled.</summary>
    public async Task DoCardScaleInTween(bool _doAnimation, CancellationToken token)
    {
        cardCanvasGroup.Opacity = _doAnimation ? 0 : 1;
        standardContainer.LocalScale = _doAnimation ? new Vector2(SmallScale) : Vector2.One;
        if (_doAnimation) await Play(cardCanvasGroup.FadeTo(1, fadeInDuration), standardContainer.ScaleTo(1, fadeInDuration).Eased(Ease.OutBack), token);
    }

    public void PlayButtonSquidgeAnimation() => buttonSquidgeAnimator.SetTrigger(squidgeParamater);

    public async Task PlayButtonDisappearAnimation()
    {
        // The last star's bounce must have begun, or it would still be due when the button has gone.
        while (buttonSquidgeAnimator.IsOn && buttonSquidgeAnimator.IsPending(squidgeParamater)) await Wait.NextFrame();
        buttonSquidgeAnimator.SetTrigger(disappearParamater);
        await buttonSquidgeAnimator.WaitAnimationCompleteAsync(disappearStateName, default, disappearedStateName);
        await Wait.NextFrame();
    }

    public void PlayDisappearImmediateAnimation() => buttonSquidgeAnimator.SetTrigger(disappearImmediateParamater);

    public async Task ShowCompleteAnim()
    {
        standardContainer.SetActive(false);
        completeContainer.Object.SetActive(true);
        completeContainer.Play();
        completePfx.Play();
        await completeContainer.Tween.Tween.CurrentTween;
    }

    /// <summary>Fades the card out, then lets the cards below close the gap; at once when cancelled.</summary>
    public async Task DoCardScaleOutTweens(CancellationToken token)
    {
        await Play(cardCanvasGroup.FadeTo(0, fadeOutDuration), completeContainer.Object.ScaleTo(SmallScale, fadeOutDuration).Eased(Ease.InBack), token);
        if (this.Exists()) await cardLayoutElement.HeightTo(0, afterCurveYScaleDuration).Wait(token, completeOnCancel: true).OrCancelled();
    }

    static async Task Play(Tween fade, Tween scale, CancellationToken token) =>
        await Task.WhenAll(fade.Wait(token, completeOnCancel: true), scale.Wait(token, completeOnCancel: true)).OrCancelled();
}
