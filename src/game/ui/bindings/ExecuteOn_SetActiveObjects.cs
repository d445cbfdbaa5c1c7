/*
 * Sets the active switch of each object in an authored list, so an empty list changes nothing.
 */
namespace Farlane.Game;

/// <summary>Lets one callback switch several objects.</summary>
public sealed class ExecuteOn_SetActiveObjects : Component
{
    [Authored] SceneObject[] m_gameObjects = [];

    public void SetObjectsActive(bool isActive)
    {
        foreach (SceneObject target in m_gameObjects)
            target.Active = isActive;
    }
}
