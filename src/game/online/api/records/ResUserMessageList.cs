namespace Farlane.Game;

public sealed class ResUserMessageList : ISecureRes
{
    public List<UserMessageData> messages = [];
}
