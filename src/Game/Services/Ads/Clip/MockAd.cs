namespace Lumavale.Services;

public interface IMockAd
{
    event Action? OnAdClosed;

    bool IsOpen { get; }

    void OpenAd();
}

/// <summary>A banner stays until somebody closes it.</summary>
public interface IMockBannerAd : IMockAd
{
    void CloseAd();
}

/// <summary>An advert that is a scene object of the game's own: it is open while the object is on.</summary>
public abstract class MockAd : Component, IMockAd
{
    public event Action? OnAdClosed;

    public bool IsOpen => Object.ActiveSelf;

    public void OpenAd() => OnAdOpened();

    public void CloseAd()
    {
        Object.SetActive(false);
        OnAdClosed?.Invoke();
    }

    protected virtual void OnAdOpened() => Object.SetActive(true);
}
