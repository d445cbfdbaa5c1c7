namespace Farlane.Game;

/// <summary>A plain object of which the game has one, made when it is first asked for.</summary>
public abstract class ApiSingleton<T> where T : ApiSingleton<T>, new()
{
    static T? s_api;

    public static T Api => s_api ??= new T();
}
