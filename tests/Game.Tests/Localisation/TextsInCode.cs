using System.Reflection;
using System.Reflection.Emit;

namespace Lumavale.Localisation;

/// <summary>Finds, in compiled code, each quoted word that is turned into the id of a text: in a field, in a call, in a branch of a condition or a switch.</summary>
static class TextsInCode
{
    public static IEnumerable<(string Place, string Id)> Of(Assembly assembly) =>
        from type in assembly.GetTypes()
        from method in CompiledCode.MethodsOf(type)
        let body = CompiledCode.Read(method)
        from load in body.Values
        where load.Code == OpCodes.Ldstr && BecomesId(body, load.Next, assembly.ManifestModule, [])
        select ($"{type.FullName}.{method.Name}", assembly.ManifestModule.ResolveString(load.Operand));

    static bool BecomesId(Dictionary<int, CompiledCode.Instruction> body, int at, Module module, HashSet<int> seen)
    {
        if (!seen.Add(at) || !body.TryGetValue(at, out var next)) return false;
        if (next.Code == OpCodes.Br || next.Code == OpCodes.Br_S) return BecomesId(body, next.Next + next.Operand, module, seen);
        if (next.Variable("stloc") is { } variable) return body.Values.Any(load => load.Variable("ldloc") == variable && BecomesId(body, load.Next, module, seen));
        const int methodOfThisAssembly = 0x06;
        return (next.Code == OpCodes.Call || next.Code == OpCodes.Newobj) && next.Operand >> 24 == methodOfThisAssembly
            && module.ResolveMethod(next.Operand)!.DeclaringType is var owner && (owner == typeof(LocID) || owner == typeof(LocStruct));
    }
}
