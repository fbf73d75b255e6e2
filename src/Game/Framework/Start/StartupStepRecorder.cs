using System.Diagnostics;

namespace Lumavale.Framework;

/// <summary>Measures one step of the start from the moment this is made, and fires an event when the step ends.</summary>
/// <param name="sdkMethod">The phase of the start, or the outside service, to which the step belongs.</param>
public readonly struct StartupStepRecorder(string sdkMethod, string stepName)
{
    readonly Stopwatch stopwatch = Stopwatch.StartNew();

    public TimeSpan Duration => stopwatch.Elapsed;

    public void SendComplete() => Send("Init Complete");

    public void SendFail() => Send("Init Fail");

    void Send(string state) => EventManager.Fire(this, new StartupStepEvent(sdkMethod, stepName, state, stopwatch.ElapsedMilliseconds / 1000f));

    public override string ToString() => $"{sdkMethod}: {stepName}";
}
