using System.Numerics;
using Lumavale.Engine;
using Lumavale.Match3;
using Lumavale.Outside;

namespace Lumavale.Playtests;

// What the player does without thinking. Each action has a name for the logbook.
public sealed partial class CarelessPlayer
{
    static readonly string[] words = ["Kim", "Ana", " ", "<b>Zoë</b> {0} 💍", "a name that is a good deal longer than any field could want it to be"];

    /// <summary>The button that deletes the player. If it were pressed as often as the others, a run would see little but the first levels.</summary>
    const string DeleteButton = ":UI_DeleteConfirm";

    readonly Dictionary<string, int> presses = [];

    Vector2 AnyPoint => new Vector2(chance.NextSingle(), chance.NextSingle()) * Display.Size;

    /// <summary>An action at random; while a text field has the focus, mostly typing.</summary>
    (string Kind, IEnumerable<int> Gesture) Blunder() => chance.Next(1000) switch
    {
        < 2 => ("restart", Instantly(() => Restart(AnyAbsence(), isKilled: chance.Next(2) == 0))),
        < 6 => ("time away", Journey.StayAway(OutsideWorld.UtcNow + AnyAbsence())),
        < 70 => ("Escape", Gestures.Hit(Key.Escape)),
        < 90 => ("wheel", Instantly(TurnWheel)),
        < 600 when Input.WantsText => ("typing", Instantly(() => Input.Type(Any(words)))),
        < 170 => ("drag", Gestures.Drag(AnyButton()?.Point ?? AnyPoint, AnyPoint, chance.Next(1, 20))),
        < 230 when AnyButton() is { } button => ("double click", button.Click().Concat(button.Click())),
        < 290 when AnyButton() is { } one && AnyButton() is { } other => ("two fingers", Together(one.Point, other.Point)),
        < 310 when AnyButton() is { } button => ("click with Escape", WithEscape(button.Point)),
        < 500 when AnyMove() is { } move => ("move", move),
        < 900 when AnyButton() is { } button => ("button", button.Click()),
        _ => Fidget(),
    };

    /// <summary>An action that seldom does harm, for a player who waits for the board.</summary>
    (string Kind, IEnumerable<int> Gesture) Fidget()
    {
        if (chance.Next(20) == 0) return ("resize", Instantly(() => Display.Resize(chance.Next(270, 1600), chance.Next(360, 1200))));
        var from = AnyPoint;
        return chance.Next(8) == 0 ? ("drag", Gestures.Drag(from, Vector2.Lerp(from, AnyPoint, .2f))) : ("click", Gestures.Click(from));
    }

    /// <summary>Picks three buttons at random, and of these the one that was pressed least.</summary>
    Touchable? AnyButton()
    {
        var buttons = Touchable.All().FindAll(button => !button.Name.EndsWith(DeleteButton, StringComparison.Ordinal) || chance.Next(10) == 0);
        if (buttons is []) return null;
        var chosen = new[] { Any(buttons), Any(buttons), Any(buttons) }.MinBy(button => presses.GetValueOrDefault(button.Name))!;
        presses[chosen.Name] = presses.GetValueOrDefault(chosen.Name) + 1;
        EngineLog.Info($"Reaching for {chosen}");
        return chosen;
    }

    IEnumerable<int>? AnyMove() =>
        Sight.WaitingBoard is { } board && Match3AI.FindAllPossibleMoves(board) is [_, ..] moves ? Sight.GestureOf(Any(moves)) : null;

    /// <summary>Seconds, minutes or hours; or until shortly before midnight, when the events change.</summary>
    TimeSpan AnyAbsence() => chance.Next(10) switch
    {
        < 4 => TimeSpan.FromSeconds(chance.Next(60)),
        < 7 => TimeSpan.FromMinutes(chance.Next(120)),
        < 9 => TimeSpan.FromSeconds(Math.Max(0, (TimeSpan.FromDays(1) - OutsideWorld.UtcNow.TimeOfDay).TotalSeconds - chance.Next(60))),
        _ => TimeSpan.FromHours(chance.Next(100)),
    };

    void TurnWheel()
    {
        Input.Move(AnyPoint);
        Input.TurnWheel(new(0, chance.Next(-20, 20)));
    }

    /// <summary>Two clicks that begin and end in the same frames.</summary>
    static IEnumerable<int> Together(Vector2 one, Vector2 other) => Gestures.Click(one).Zip(Gestures.Click(other, pointer: 1), Math.Max);

    /// <summary>The click and the key arrive in the same frame.</summary>
    static IEnumerable<int> WithEscape(Vector2 point)
    {
        Input.Press(point);
        yield return 2;
        Input.Release(point);
        foreach (int frames in Gestures.Hit(Key.Escape)) yield return frames;
    }

    static IEnumerable<int> Instantly(Action action)
    {
        action();
        yield return 1;
    }
}
