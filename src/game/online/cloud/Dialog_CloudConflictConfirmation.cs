using static Farlane.Game.Dialog_CloudConflict;

namespace Farlane.Game;

/// <summary>Shows what the player gives up by choosing the poorer save. Leaving it returns to the choice, which stays open beneath.</summary>
public sealed class Dialog_CloudConflictConfirmation : DialogRoot
{
    [Authored] Text m_description = null!;
    [Authored] SaveCard m_givenUp = null!;

    RecommendedSaveGame m_recommendedSaveGame = RecommendedSaveGame.None;

    public static void Display(RecommendedSaveGame recommendedSaveGame, List<saveGameBenifit> altSaveBenifitList)
        => DialogStack.ShowDialog("Cloud Conflict Confirmation Dialog")?.Need<Dialog_CloudConflictConfirmation>()
            .PopulatePanel(recommendedSaveGame, altSaveBenifitList);

    public void UseSelection()
    {
        Dismiss();
        if (m_recommendedSaveGame != RecommendedSaveGame.None)
            Keep(m_recommendedSaveGame == RecommendedSaveGame.Cloud ? RecommendedSaveGame.Local : RecommendedSaveGame.Cloud);
    }

    void PopulatePanel(RecommendedSaveGame recommended, List<saveGameBenifit> benefits)
    {
        DialogContent_CloudConflict content = DialogContent_CloudConflict.Instance;
        m_recommendedSaveGame = recommended;
        m_description.Id = recommended == RecommendedSaveGame.Cloud ? "DIALOG_CLOUD_CONFIRM_LOSE_CLOUD" : "DIALOG_CLOUD_CONFIRM_LOSE_LOCAL";
        m_givenUp.Show(content.getSaveGameName(), content.getSaveGameDate(), benefits, isRecommended: true);
    }
}
