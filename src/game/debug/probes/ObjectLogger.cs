namespace Farlane.Game;

/// <summary>Texts about single objects, to be read in a debugger. They last until the end of their frame.</summary>
public sealed class ObjectLogger : MonoSingleton<ObjectLogger>
{
    public readonly Dictionary<SceneObject, List<string>> m_objectMsgBin = [];

    /// <param name="parent">An object, or a component that stands for its object. Anything else is ignored.</param>
    public static void Log(object? parent, string text)
    {
        if (!Instance.Exists || ((parent as Component)?.Object ?? parent) is not SceneObject owner)
            return;
        Instance.m_objectMsgBin.TryAdd(owner, []);
        Instance.m_objectMsgBin[owner].Add(text);
    }

    protected override void Start() => StartRoutine(EmptyBins());

    IEnumerator EmptyBins()
    {
        while (true)
        {
            yield return Wait.EndOfFrame;
            m_objectMsgBin.Clear();
        }
    }
}
