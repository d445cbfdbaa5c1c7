namespace Farlane.Game;

/// <summary>Shows its children while a boost lasts, and blinks them when it is about to end.</summary>
public abstract class BoostFX : Component
{
    // By the clock: from frame to frame it would be a flicker that nobody can read, and another one on every screen.
    // It fills much of the picture, where more than three flashes a second can harm.
    const double BlinkPeriod = .4;

    protected abstract bool IsOn { get; }
    protected abstract bool IsEnding { get; }

    protected override void Step()
    {
        bool isShown = IsOn && !(IsEnding && Time.Now % BlinkPeriod < BlinkPeriod / 2);
        foreach (SceneObject child in Object.Children)
            child.Active = isShown;
    }
}
