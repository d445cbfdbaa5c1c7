namespace Farlane.Sdks;

/// <summary>One entry of the <see cref="ISwitchboard"/>.</summary>
public sealed record Switch(string Name, Switch.Kinds Kind, IReadOnlyList<string> Choices, string Default, string Help)
{
    public enum Kinds
    {
        /// <summary>"on" or "off".</summary>
        Toggle,
        Choice,
        Field,

        /// <summary>Does something once; its help says whether it wants a value.</summary>
        Action,
    }
}
