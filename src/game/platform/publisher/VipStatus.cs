namespace Farlane.Game;

public sealed class VipStatus
{
    public bool vip { get; set; }
    public bool suspended { get; set; }
    public string suspensionMessage { get; set; } = "";
}
