namespace Farlane.Game;

public static class MonoBehaviourExt
{
    public static Coroutine<T> StartCoroutine<T>(this Component target, IEnumerator routine) => new(target, routine);
}
