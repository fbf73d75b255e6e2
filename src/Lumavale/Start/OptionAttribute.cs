namespace Lumavale;

/// <summary>
/// Makes a static field or method of this program an option of its command line: <c>PanelId</c> answers to <c>--panel-id</c>.
/// Fields are filled before anything starts (a flag needs no value); methods are called with their value, or without any, once the engine runs. One that fails, or whose task does, ends the program with an error.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Method)]
public sealed class OptionAttribute(string help) : Attribute
{
    public string Help => help;
}
