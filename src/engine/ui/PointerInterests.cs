using System.Reflection;

namespace Farlane.Engine;

/// <summary>Which pointer events a class of page component wants: those whose moments it overrides.</summary>
static class PointerInterests
{
    [Kept] static readonly Dictionary<Type, Kind> s_known = [];

    [Flags]
    internal enum Kind
    {
        None = 0,
        Hover = 1,
        Press = 2,
        Drag = 4,
        Wheel = 8,
    }

    /// <summary>The first object from this one upwards with a running component that wants them.</summary>
    internal static SceneObject? Find(SceneObject? from, Kind kind)
    {
        if (from is null)
            return null;
        if (kind == Kind.Press && from.Get<ScrollView>(Reach.Parents) is { IsFlying: true } list)
            return list.Object;
        foreach (PageComponent component in from.GetAll<PageComponent>(Reach.Parents))
            if (component.IsRunning && (Of(component.GetType()) & kind) != 0)
                return component.Object;
        return null;
    }

    static Kind Of(Type type)
    {
        if (s_known.TryGetValue(type, out Kind kinds))
            return kinds;
        foreach (MethodInfo method in type.GetMethods(BindingFlags.Instance | BindingFlags.NonPublic))
            if (method.DeclaringType != typeof(PageComponent) && method.GetBaseDefinition().DeclaringType == typeof(PageComponent))
                kinds |= KindOf(method.Name);
        return s_known[type] = kinds;
    }

    static Kind KindOf(string moment) => moment switch
    {
        nameof(PageComponent.OnPointerEnter) or nameof(PageComponent.OnPointerExit) => Kind.Hover,
        nameof(PageComponent.OnPointerDown) or nameof(PageComponent.OnPointerUp) or nameof(PageComponent.OnPointerClick) => Kind.Press,
        nameof(PageComponent.OnDragBegin) or nameof(PageComponent.OnDrag) or nameof(PageComponent.OnDragEnd) => Kind.Drag,
        nameof(PageComponent.OnWheel) => Kind.Wheel,
        _ => Kind.None,
    };
}
