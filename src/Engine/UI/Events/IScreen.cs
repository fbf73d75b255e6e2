namespace Lumavale.Engine;

/// <summary>
/// A part of the interface that the player sees as one. Its pictures keep presses from whatever lies behind it, but from none of its own buttons: only a
/// <see cref="UITouchArea"/> does that.
/// </summary>
public interface IScreen
{
    /// <summary>Of its template.</summary>
    string Key { get; }

    /// <summary>What the player can't go on without; none where that is nothing or several things.</summary>
    EventCall? WayOn { get; }

    /// <summary>Logs what is wrong with a part of a screen, with its line.</summary>
    internal static void Report(SceneObject part, string problem)
    {
        if (part.GetAbove<IScreen>() is { } screen) Assets.Report(Assets.Locate(screen.Key, $"{part.Name}: {problem}"));
    }
}
