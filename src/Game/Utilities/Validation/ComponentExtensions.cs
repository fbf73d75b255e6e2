using System.Collections;
using System.Reflection;

namespace Lumavale.Utilities;

/// <summary>
/// Finds authored members that are empty or whose objects are gone. Templates need none of this, since the reader refuses one that leaves a
/// <c>required</c> member empty: it is for objects that code has put together or changed.
/// </summary>
public static class ComponentExtensions
{
    public static bool IsEngineNull(object? obj) => obj == null || (obj is EngineObject engineObject && !engineObject.Exists());

    public static bool DoesIgnoreValidation(MemberInfo info) => info.IsDefined(typeof(IgnoreValidationAttribute));

    public static bool GetListElementType(Type type, out Type? elementType)
    {
        elementType = TextValue.ElementType(type);
        return elementType != null;
    }

    /// <summary>True when an author can fill the member.</summary>
    public static bool IsEngineSerialized(MemberInfo info) =>
        FindMember(info.DeclaringType!, info) is { } member && IsEngineSerialized(member.Type);

    public static bool IsEngineSerialized(Type type)
    {
        if (GetListElementType(type, out var element)) return IsEngineSerialized(element!);
        // Authors can fill dictionaries, too, but those are not checked.
        return !type.IsGenericType && !type.IsAssignableTo(typeof(Delegate));
    }

    /// <summary>The error about the first authored member that is empty; null when all are filled.</summary>
    /// <param name="onlyCheckInputType">True to leave out what base classes declare.</param>
    public static Exception? ValidateSerializableVariables(
        object owner, bool onlyCheckInputType = false, bool allowIgnoreValidation = true, params string[] excludedMembers)
    {
        return FirstEmpty(owner, owner.GetType().GetMembers(BindingFlags.Instance | BindingFlags.Public).Where(IsChecked));

        bool IsChecked(MemberInfo member)
        {
            if (onlyCheckInputType && member.DeclaringType != owner.GetType()) return false;
            if (allowIgnoreValidation && DoesIgnoreValidation(member)) return false;
            return member.DeclaringType!.Assembly != typeof(Component).Assembly && !excludedMembers.Contains(member.Name);
        }
    }

    /// <summary>Does the same for the named members only. Throws when the class lacks one of them.</summary>
    public static Exception? CheckVariables(object owner, params string[] memberNames) => FirstEmpty(owner, memberNames.Select(name =>
        owner.GetType().GetMember(name).FirstOrDefault() ?? throw new MissingFieldException($"Couldn't find field {name} on SceneObject [{owner}]")));

    static Exception? FirstEmpty(object owner, IEnumerable<MemberInfo> members)
    {
        foreach (var info in members.Where(IsEngineSerialized))
        {
            var member = FindMember(owner.GetType(), info)!;
            object? value = member.Get(owner);
            int emptyAt = (value as IList)?.Cast<object?>().ToList().FindIndex(IsEngineNull) ?? -1;
            if (!IsEngineNull(value) && emptyAt < 0) continue;
            string place = emptyAt < 0 ? "" : $" at array element {emptyAt}";
            return new InvalidOperationException(
                $"{member.Type.Name} {member.Name}{place} has not been assigned in {owner}. Please assign it. Alternatively add a IgnoreValidation Attribute.");
        }
        return null;
    }

    static Member? FindMember(Type type, MemberInfo info) => Array.Find(TypeTable.Members(type), member => member.Info.Name == info.Name);
}
