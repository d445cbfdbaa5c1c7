namespace Farlane.Game;

public sealed class ResUserMessage : ISecureRes
{
    public UserMessageData? message;
}
