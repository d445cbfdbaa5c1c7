namespace Farlane.Game;

/// <summary>A component of which the scenes hold one. Overrides of <see cref="Wake"/> and <see cref="OnDestroyed"/> call the base first.</summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>
{
#nullable disable // Neither promises an instance nor demands a check: nearly all who ask come when every scene is loaded.
    /// <summary>Null until its scene is loaded: whoever may come earlier writes <c>Instance?.</c> or asks <c>Instance.Exists</c>.</summary>
    public static T Instance { get; private set; }
#nullable restore

    public static IEnumerator WaitOnInstance()
    {
        while (!Instance.Exists)
            yield return null;
    }

    protected override void Wake()
    {
        if (Instance.Exists)
            Log.Warning($"{this} is a second {typeof(T).Name}; {Instance} stays the instance");
        else
            Instance = (T)this;
    }

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }
}
