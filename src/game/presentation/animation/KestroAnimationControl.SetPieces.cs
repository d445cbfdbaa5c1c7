namespace Farlane.Game;

public partial class KestroAnimationControl
{
    [Authored] List<ActionSetPiece> m_actionSetPieces = [];

    /// <summary>A courier who has nothing to ride on this set piece just runs.</summary>
    public void StartActionSetPiece(TrackAction.Action trackAction)
    {
        if (FindSetPiece(trackAction) is not { } setPiece)
            return;
        HudContent_DashMeterUGUI.Instance?.OnActionSetPiece();
        DashMeter.Instance?.isActionSetPiece = true;
        isPlayAnimDrive = false;
        StopEverything();
        // Whoever has to leave the vehicle for it has called out by then.
        if (m_hub.StateCharacter == STATE_CHARACTER.CAR)
            m_hub.StopHeadStart();
        else
            Kestro.AudioControl?.PlayJumpVoice();
        ShowBall(new BallClips("", setPiece.AnimName, "", 0));
        Play(setPiece.AnimName, Clip.Wrap.Loop);
        setPiece.Show();
    }

    public void StopSetPieceAnim()
    {
        HudContent_DashMeterUGUI.Instance?.OffActionSetPiece();
        DashMeter.Instance?.isActionSetPiece = false;
        Unroll();
        HideSetPieces();
    }

    ActionSetPiece? FindSetPiece(TrackAction.Action action)
    {
        foreach (ActionSetPiece setPiece in m_actionSetPieces)
            if (setPiece.Action == action)
                return setPiece;
        return null;
    }

    void HideSetPieces()
    {
        foreach (ActionSetPiece setPiece in m_actionSetPieces)
            setPiece.Hide();
    }

    /// <summary>What the courier rides on one kind of set piece, and how.</summary>
    public sealed class ActionSetPiece
    {
        [Authored] public TrackAction.Action Action { get; set; }
        [Authored] public string AnimName { get; set; } = "";
        [Authored] public List<SceneObject> ObjectUse { get; set; } = [];
        [Authored] public List<ParticleSystem> ParticlesUse { get; set; } = [];

        public void Show()
        {
            foreach (SceneObject gear in ObjectUse)
                gear.Active = true;
            foreach (ParticleSystem effect in ParticlesUse)
                Switch(effect, isOn: true);
        }

        public void Hide()
        {
            foreach (SceneObject gear in ObjectUse)
                gear.Active = false;
            foreach (ParticleSystem effect in ParticlesUse)
                Switch(effect, isOn: false);
        }
    }
}
