namespace Farlane.Game;

/// <summary>What a designer may turn about the filling of templates.</summary>
public sealed class GameplayTemplateParameters : MonoSingleton<GameplayTemplateParameters>
{
    [Authored] float m_randomSpringChanceToChange = 0.7f;
    [Authored] float m_randomSpringChanceToStay = 0.3f;

    public static float GetRandomSpringChanceToChange() => Instance.m_randomSpringChanceToChange;

    public static float GetRandomSpringChanceToStay() => Instance.m_randomSpringChanceToStay;
}
