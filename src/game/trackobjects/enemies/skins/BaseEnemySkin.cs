namespace Farlane.Game;

/// <summary>A look that is a choice among the parts of an enemy.</summary>
public class BaseEnemySkin : Component
{
    [Authored] List<SceneObject> m_listAllObject = [];
    [Authored] List<SceneObject> m_listObjectShow = [];

    public virtual void ExcuteChangeSkin()
    {
        foreach (SceneObject part in m_listAllObject)
            part.Active = m_listObjectShow.Contains(part);
    }
}
