/*
 * Decodes the IL bytes of methods through reflection, so that tests can ask what a method calls
 * and which variables it uses. Read walks the bytes and keys each instruction by its offset;
 * CallsIn picks those whose operand is a method token and resolves them. For async methods and
 * iterators CallsOf reads MoveNext of the generated state machine, because the method itself only
 * starts that.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Lumavale.Utilities;

/// <summary>Reads the instructions of compiled methods, for tests that look at all of the code.</summary>
static class CompiledCode
{
    /// <summary>
    /// Keyed by the signed 16-bit value: codes of two bytes begin with 0xFE and are therefore
    /// negative, such as 0xFE01 as -511.
    /// </summary>
    static readonly Dictionary<short, OpCode> codes = typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    public readonly record struct Instruction(OpCode Code, int Operand, int Next)
    {
        /// <summary>The number of the variable that it stores ("stloc") or loads ("ldloc").</summary>
        public int? Variable(string verb) =>
            Code.Name!.Split('.')[0] != verb ? null
            : Code.OperandType == OperandType.InlineNone ? Code.Name[^1] - '0'
            : Operand;
    }

    /// <summary>
    /// Taking MethodBase from all members includes constructors and property accessors; inherited
    /// members are left out.
    /// </summary>
    public static IEnumerable<MethodBase> MethodsOf(Type type) => type
        .GetMembers(BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly).OfType<MethodBase>();

    /// <summary>The methods that it calls, makes objects with or hands on; for one that waits, also what it does after its waits.</summary>
    public static IEnumerable<MethodBase> CallsOf(MethodBase method) => method.GetCustomAttribute<StateMachineAttribute>() is { StateMachineType: var steps }
        ? CallsIn(steps.GetMethod("MoveNext", BindingFlags.Instance | BindingFlags.NonPublic)!)
        : CallsIn(method);

    /// <summary>
    /// A token has meaning only within its own module, and generic arguments are needed where it
    /// mentions type parameters. Constructors throw when asked for theirs, hence the check.
    /// </summary>
    static IEnumerable<MethodBase> CallsIn(MethodBase method) => Read(method).Values
        .Where(instruction => instruction.Code.OperandType == OperandType.InlineMethod)
        .Select(call => method.Module.ResolveMethod(call.Operand, method.DeclaringType!.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : [])!);

    /// <summary>By their places in the method.</summary>
    public static Dictionary<int, Instruction> Read(MethodBase method)
    {
        // Abstract and extern methods have no body and give an empty result.
        byte[] bytes = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        var body = new Dictionary<int, Instruction>();
        // Moving on reads the entry that the loop body has just stored, so each pass must fill its
        // place.
        for (int at = 0; at < bytes.Length; at = body[at].Next)
        {
            var code = codes[bytes[at] == 0xFE ? unchecked((short)(0xFE00 | bytes[at + 1])) : bytes[at]];
            int start = at + code.Size;
            // A switch holds a count and then one 4-byte target for each case: three cases take 4
            // + 4 * 3 = 16 bytes.
            int size = code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(bytes, start),
                _ => 4,
            };
            // One byte is read with its sign, since short jumps can go backwards.
            int operand = size switch
            {
                1 => (sbyte)bytes[start],
                4 => BitConverter.ToInt32(bytes, start),
                _ => 0,
            };
            body[at] = new Instruction(code, operand, start + size);
        }
        return body;
    }
}
