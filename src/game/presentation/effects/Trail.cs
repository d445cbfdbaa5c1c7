namespace Farlane.Game;

/// <summary>Stands in: the trail of a homing attack.</summary>
public sealed class Trail : Component
{
    public static Trail? m_instance => null;

    public void activate() { }
    public void deactivate() { }
}
