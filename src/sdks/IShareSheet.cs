namespace Farlane.Sdks;

/// <summary>The platform's offer to pass a picture and a text on.</summary>
public interface IShareSheet
{
    /// <param name="file">A name of the files door.</param>
    /// <param name="done">Comes when the sheet has closed, whatever the player did with it.</param>
    void Share(string file, string title, string text, Action done);
}
