namespace Farlane.Game;

/// <summary>Stands in: the pop of a dialog.</summary>
public class QVPop : Component
{
    public virtual void UnPop()
    {
    }
}
