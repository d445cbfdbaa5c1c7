namespace Farlane.Game;

/// <summary>
/// Names a public field or property of a component; the name "active" stands for the switch of its object. Content writes
/// <c>&lt;source of="..:MenuMainMenu" name="m_highScoreText"/&gt;</c>.
/// </summary>
public sealed class MirnPropertyReference
{
    const string ActiveName = "active";

    // Boxed once, since the switch is read in every frame.
    static readonly object s_true = true, s_false = false;

    Member? m_member;
    bool m_isResolved;

    [Authored("of")] public Component? target { get; set { field = value; Reset(); } }
    [Authored] public string name { get; set { field = value; Reset(); } } = "";

    public bool isValid => target.Exists && name != "";
    public bool isCached => m_member is not null || IsActiveState;
    public bool isEnabled => target is { Enabled: true };

    bool IsActiveState => m_isResolved && m_member is null && name == ActiveName;

    public void Set(Component? owner, string memberName) => (target, name) = (owner, memberName);

    public void Clear() => Set(null, "");

    public void Reset() => (m_member, m_isResolved) = (null, false);

    /// <summary>Looks the member up, once. False when there is none.</summary>
    public bool Cache()
    {
        if (!isValid)
            return false;
        if (m_isResolved)
            return isCached;
        (m_member, m_isResolved) = (Member.Of(target!.GetType(), name), true);
        if (!isCached)
            Log.Mistake(FindWrongName()!, target.Object.Source);
        return isCached;
    }

    /// <summary>Null when it leads to a member, and while it is still empty.</summary>
    public string? FindWrongName()
    {
        if (target is null || name == ActiveName || Member.Of(target.GetType(), name) is not null)
            return null;
        return $"a binding names {this}, which is no public field or property";
    }

    public Type GetPropertyType() => !Cache() ? typeof(void) : m_member?.Type ?? typeof(bool);

    public object? Get()
    {
        object? value = null;
        Read(ref value);
        return value;
    }

    /// <summary>Reads it into value. True when that held something else before; only then it allocates.</summary>
    public bool Read(ref object? value)
    {
        if (Cache() && m_member is not null)
            return m_member.Changed(target!, ref value);
        object? before = value;
        value = !Cache() ? null : target!.Object.Active ? s_true : s_false;
        return before != value;
    }

    /// <summary>True when a member was written. The switch of an object is written too, but answers false, so that a binding keeps holding it.</summary>
    public bool Set(object? value)
    {
        if (!Cache() || !Convert(ref value, GetPropertyType()))
            return false;
        if (m_member is null)
            target!.Object.Active = (bool)value!;
        else if (m_member.CanWrite)
            m_member.Set(target!, value);
        return m_member is { CanWrite: true };
    }

    /// <summary>Everything becomes text; text becomes numbers; a float becomes the nearest whole number.</summary>
    public static bool Convert(ref object? value, Type to)
    {
        if (value is null)
            return !to.IsValueType;
        if (to.IsInstanceOfType(value))
            return true;
        object? converted = value switch
        {
            _ when to == typeof(string) => value.ToString(),
            string text when to == typeof(int) && int.TryParse(text, out int whole) => whole,
            string text when to == typeof(float) && float.TryParse(text, out float number) => number,
            float number when to == typeof(int) => (int)MathF.Round(number),
            _ => null,
        };
        value = converted ?? value;
        return converted is not null;
    }

    public override string ToString() => target is null ? "" : $"{target.GetType().Name}.{(name == "" ? "[property]" : name)}";
}
