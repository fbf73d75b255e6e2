using System.Reflection;

namespace Lumavale.Engine;

/// <summary>
/// For a template of which a part couldn't be read. Where a field of a component must be filled and isn't, something empty that nobody sees takes the place,
/// one for each class. So the component goes on as if all were there.
/// </summary>
sealed class StandIns(SceneObject root)
{
    readonly Dictionary<Type, SceneObject> made = [];

    /// <summary>For a template that is asked for a component and lacks it.</summary>
    public static Component Add(SceneObject template, Type type)
    {
        var component = template.Add(TypeTable.All(type).First());
        new StandIns(template).FillUp(component);
        return component;
    }

    public void FillUp()
    {
        foreach (var component in root.GetAllBelow<Component>(includeInactive: true)) FillUp(component);
    }

    void FillUp(Component component)
    {
        var (type, owner) = (component.GetType(), component.Object);
        foreach (var needed in type.GetCustomAttributes<NeedsAttribute>())
            if (!Has(owner, needed.Type)) FillUp(owner.Add(needed.Type));
        // What has lost its picture can still be pressed.
        if (component is UIControl && owner.Rect != null && owner.GetBelow<UIGraphic>(includeInactive: true) == null) owner.Add<UITouchArea>();
        foreach (var member in TypeTable.Members(type))
        {
            if (!member.IsRequired || member.Get(component) != null) continue;
            member.Set(component, Make(member.Type));
            if (type.IsDefined(typeof(AllOrNothingAttribute))) owner.LocalScale = default;
        }
    }

    object? Make(Type type)
    {
        if (type == typeof(string)) return "";
        if (TextValue.ElementType(type) != null) return TextValue.MakeList(type, []);
        bool isComponent = typeof(Component).IsAssignableFrom(type);
        if (!isComponent && type != typeof(SceneObject)) return null;
        if (!made.TryGetValue(type, out var standIn))
        {
            made[type] = standIn = new SceneObject(type.Name, root) { LocalScale = default };
            if (root.Rect != null)
            {
                standIn.Add<UIRect>().SizeDelta = default;
                standIn.Add<UILayoutElement>().Ignored = true;
            }
            if (isComponent && !Has(standIn, type)) FillUp(standIn.Add(TypeTable.All(type).First()));
        }
        return isComponent ? standIn.Components.First(type.IsInstanceOfType) : standIn;
    }

    static bool Has(SceneObject owner, Type type) => owner.Components.Any(type.IsInstanceOfType);
}
