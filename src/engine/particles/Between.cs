namespace Farlane.Engine;

/// <summary>One number, or two with chance between them.</summary>
readonly record struct Between(float Low, float High)
{
    public static Between operator *(Between range, float by) => new(range.Low * by, range.High * by);
}
