using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>One link of a curtain's chain, or the pendant at its end. Each swings on the one above.</summary>
public sealed class Curtain_Chain : Component
{
    /// <summary>Seconds between the pull's end and the breaking of the chain.</summary>
    const float RecoilTime = .3f;

    public required Sprite ChainRenderer { get; set; }

    public required Hinge ChainHingeJoint { get; set; }

    public required Body ChainRigidbody2D { get; set; }

    /// <summary>The piece on the pendant; null on the links, like <see cref="PendantHealthText"/>.</summary>
    public Sprite? PendantPiece { get; set; }

    public TextLabel? PendantHealthText { get; set; }

    public Curve PendantPullCurve { get; set; }

    public float PendentPullLengthMultiplier { get; set; } = 1.25f;

    public float PendentReleaseForce { get; set; } = 20;

    /// <summary>Hangs this part from the lower end of <paramref name="above"/>, or without a part above from the parent object, and switches it on.</summary>
    /// <param name="anchorHeight">How far the part's hook is above its middle.</param>
    public void SetUpChain(int sortingOrder, Curtain_Chain? above, float segmentLength, float anchorHeight)
    {
        var hook = above == null ? Vector2.Zero : new(0, -segmentLength / 2);
        Object.LocalPosition = (above?.Object.LocalPosition ?? default) + hook - new Vector2(0, anchorHeight);
        ChainHingeJoint.Connected = above?.ChainRigidbody2D;
        ChainHingeJoint.Anchor = new(0, anchorHeight);
        ChainHingeJoint.ConnectedAnchor = hook;
        ChainRenderer.Order = sortingOrder;
        PendantPiece?.Order = sortingOrder + 1;
        PendantHealthText?.Order = sortingOrder + 1;
        Object.SetActive(true);
    }

    /// <summary>Stretches the chain.</summary>
    public async Task PullPendant(SceneObject chain, float pullTime, CancellationToken cancellationToken)
    {
        float time = 0;
        while (time < pullTime)
        {
            time = Math.Min(time + Time.Delta, pullTime);
            chain.LocalScale = new(1, 1 + PendantPullCurve.Evaluate(time / pullTime) * (PendentPullLengthMultiplier - 1));
            await Wait.NextFrame(cancellationToken);
        }
    }

    /// <summary>Lets go: the pendant shoots up.</summary>
    public async Task HandlePendantUpForce(CancellationToken cancellationToken)
    {
        ChainRigidbody2D.Halt();
        ChainRigidbody2D.Push(new(0, PendentReleaseForce));
        await Wait.Seconds(RecoilTime, cancellationToken);
    }
}
