namespace Farlane.Game;

/// <summary>Greets the player of an edition in which nothing is sold for money.</summary>
public sealed class Dialog_Vesper_Welcome : DialogRoot
{
    public static bool Display()
    {
        DialogStack.ShowDialog("Vesper Welcome Dialog");
        return true;
    }
}
