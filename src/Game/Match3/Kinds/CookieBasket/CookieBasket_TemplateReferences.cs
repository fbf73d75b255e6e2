namespace Lumavale.Match3.View;

/// <summary>The parts of a cookie basket. Its animation says when a cookie is out.</summary>
public sealed class CookieBasket_TemplateReferences : Component
{
    static readonly int releaseCookie = Animator.Hash("releaseCookie"), shattered = Animator.Hash("Shattered");

    int cookiesAsked, cookiesReleased;

    /// <summary>Where a cookie rises to, from one cell below.</summary>
    public required SceneObject CookieSpawnTransform { get; set; }

    [NeedsAnimator(Parameters = ["releaseCookie", "Shattered"])]
    public required Animator Animator { get; set; }

    /// <summary>Releases a cookie, after all that were asked for before. Ends when it is out.</summary>
    public async Task ReleaseCookie(CancellationToken cancellationToken)
    {
        int before = cookiesAsked++;
        while (cookiesReleased < before) await Wait.NextFrame(cancellationToken);
        Animator.SetTrigger(releaseCookie);
        while (cookiesReleased == before) await Wait.NextFrame(cancellationToken);
    }

    /// <summary>Ends when the cookie that was asked for last is out.</summary>
    public async Task WaitForCookie(CancellationToken cancellationToken)
    {
        int asked = cookiesAsked;
        while (cookiesReleased < asked) await Wait.NextFrame(cancellationToken);
    }

    public void Shatter() => Animator.SetTrigger(shattered);

    [CalledByAnimation]
    public void ANIM_SendCookieReleasedEvent() => cookiesReleased++;
}
