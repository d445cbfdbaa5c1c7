namespace Farlane.Game;

/// <summary>Stands in: the rig that films from behind.</summary>
public sealed class BehindCamera : MonoSingleton<BehindCamera>
{
    public void ResetToGameCamera(float transitionTime) { }
    public void ForceAttackEndCamera() { }
}
