using System.Reflection;

namespace Lumavale.Framework;

/// <summary>
/// Fills fields with services, as the class declares with <see cref="DependsOnAttribute"/>, <see cref="InjectAttribute"/> and
/// <see cref="InjectOptionalAttribute"/>. Only a field whose type is exactly a declared one is filled.
/// </summary>
static class ServiceInjection
{
    const BindingFlags AnyVisibility = BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Fills the fields of the object and the static ones of its class, but no private field of a base class.</summary>
    /// <param name="dependsOn">True to fill the fields that the object's own start needs; false to fill the others, once all services have finished their essentials.</param>
    public static void Inject(object target, bool dependsOn)
    {
        var type = target.GetType();
        Fill(type, target, type.GetFields(AnyVisibility | BindingFlags.Instance | BindingFlags.Static), dependsOn);
    }

    /// <summary>Fills the static fields of a class that is no service.</summary>
    public static void InjectStatic(Type type, bool dependsOn) =>
        Fill(type, null, type.GetFields(AnyVisibility | BindingFlags.Static | BindingFlags.DeclaredOnly), dependsOn);

    static void Fill(Type type, object? target, FieldInfo[] fields, bool dependsOn)
    {
        var required = (dependsOn ? type.GetCustomAttribute<DependsOnAttribute>()?.Types : type.GetCustomAttribute<InjectAttribute>()?.Types) ?? [];
        // Optional fields are filled both times: by the second, more services are there.
        var optional = type.GetCustomAttribute<InjectOptionalAttribute>()?.Types ?? [];
        foreach (var field in fields)
        {
            bool isRequired = required.Contains(field.FieldType);
            if (!isRequired && !optional.Contains(field.FieldType)) continue;
            if (field.IsInitOnly)
                throw new InvalidOperationException($"Injectable field {field.Name} on {field.DeclaringType!.FullName} cannot be readonly");
            try { field.SetValue(target, isRequired ? ServiceProvider.GetService(field.FieldType) : ServiceProvider.TryGetService(field.FieldType)); }
            catch when (target != null)
            {
                EngineLog.Error($"Failed to inject field {field.Name} in class {type.Name}!\nAttributes: {Declarations(type)}Inheritance: {Ancestry(type)}"
                    + $"----Field service {field.FieldType.Name}!\nField service attributes: {Declarations(field.FieldType)}"
                    + $"Field service inheritance: {Ancestry(field.FieldType)}");
                throw;
            }
        }
    }

    static string Declarations(Type type) => string.Join(',', type.GetCustomAttributes(inherit: true).Select(attribute => attribute.GetType().Name));

    static string Ancestry(Type type) => $"{type.BaseType?.Name}, {string.Join(',', type.GetInterfaces().Select(each => each.Name))}";
}
