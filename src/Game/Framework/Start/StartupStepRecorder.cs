using System.Diagnostics;

namespace Lumavale.Framework;

/// <summary>Measures one step of the start from the moment it is made, and tells the bus how it ended.</summary>
public readonly struct StartupStepRecorder(string sdkMethod, string stepName)
{
    readonly Stopwatch stopwatch = Stopwatch.StartNew();

    public TimeSpan Duration => stopwatch.Elapsed;

    public void SendComplete() => Send("Init Complete");

    public void SendFail() => Send("Init Fail");

    void Send(string state) => EventManager.Fire(this, new StartupStepEvent(sdkMethod, stepName, state, stopwatch.ElapsedMilliseconds / 1000f));

    public override string ToString() => $"{sdkMethod}: {stepName}";
}
