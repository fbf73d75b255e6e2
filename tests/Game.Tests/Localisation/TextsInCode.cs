using System.Reflection;
using System.Reflection.Emit;
using Lumavale.Localisation;

namespace Lumavale.Tests;

/// <summary>Finds, in compiled code, each quoted word that is turned into the id of a text: in a field, in a call, in a branch of a condition or a switch.</summary>
static class TextsInCode
{
    const BindingFlags Declared = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<short, OpCode> codes = typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    readonly record struct Instruction(OpCode Code, int Operand, int Next)
    {
        /// <summary>The number of the variable that it stores ("stloc") or loads ("ldloc").</summary>
        public int? Variable(string verb) => Code.Name!.Split('.')[0] != verb ? null : Code.OperandType == OperandType.InlineNone ? Code.Name[^1] - '0' : Operand;
    }

    public static IEnumerable<(string Place, string Id)> Of(Assembly assembly) =>
        from type in assembly.GetTypes()
        from method in type.GetMembers(Declared).OfType<MethodBase>()
        let body = Read(method.GetMethodBody()?.GetILAsByteArray() ?? [])
        from load in body.Values
        where load.Code == OpCodes.Ldstr && BecomesId(body, load.Next, assembly.ManifestModule, [])
        select ($"{type.FullName}.{method.Name}", assembly.ManifestModule.ResolveString(load.Operand));

    static bool BecomesId(Dictionary<int, Instruction> body, int at, Module module, HashSet<int> seen)
    {
        if (!seen.Add(at) || !body.TryGetValue(at, out var next)) return false;
        if (next.Code == OpCodes.Br || next.Code == OpCodes.Br_S) return BecomesId(body, next.Next + next.Operand, module, seen);
        if (next.Variable("stloc") is { } variable) return body.Values.Any(load => load.Variable("ldloc") == variable && BecomesId(body, load.Next, module, seen));
        const int methodOfThisAssembly = 0x06;
        return (next.Code == OpCodes.Call || next.Code == OpCodes.Newobj) && next.Operand >> 24 == methodOfThisAssembly
            && module.ResolveMethod(next.Operand)!.DeclaringType is var owner && (owner == typeof(LocID) || owner == typeof(LocStruct));
    }

    static Dictionary<int, Instruction> Read(byte[] bytes)
    {
        var body = new Dictionary<int, Instruction>();
        for (int at = 0; at < bytes.Length; at = body[at].Next)
        {
            var code = codes[bytes[at] == 0xFE ? unchecked((short)(0xFE00 | bytes[at + 1])) : bytes[at]];
            int start = at + code.Size;
            int size = code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(bytes, start),
                _ => 4,
            };
            body[at] = new Instruction(code, size == 1 ? (sbyte)bytes[start] : size == 4 ? BitConverter.ToInt32(bytes, start) : 0, start + size);
        }
        return body;
    }
}
