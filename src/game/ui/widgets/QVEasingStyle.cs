namespace Farlane.Game;

public enum QVEasingStyle
{
    None,
    Bounce,
    Cubic,
    Elastic,
    Sinusoidal,
}
