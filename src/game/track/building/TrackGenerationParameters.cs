namespace Farlane.Game;

/// <summary>The measures of a section. They were balanced against each other and against the runner's handling.</summary>
public sealed class TrackGenerationParameters : Component
{
    [Authored] float m_sectionSeconds = 30;
    [Authored] float m_minSectionLength = 900;
    [Authored] float m_maxSectionLength = 1350;

    [Authored] public int FirstZoneIndex { get; set; }
    [Authored] public float SetPieceHeightToggleTrigger { get; set; } = -3;
    [Authored] public string SetPieceHeightToggleOnAbove { get; set; } = "";
    [Authored] public string SetPieceHeightToggleOnBelow { get; set; } = "";
    [Authored] public int BossBattleIncreaseDifficulty { get; set; } = 10;

    [Authored] public float StartPieceLength { get; set; } = 80;

    /// <summary>He has turned his back to the camera by then.</summary>
    [Authored] public float FirstRingPosition { get; set; } = 50;

    [Authored] public float FirstTemplatePosition { get; set; } = 150;
    [Authored] public float FirstGapPosition { get; set; } = 400;
    [Authored] public int LandingRows { get; set; } = 10;
    [Authored] public int ApproachRows { get; set; } = 12;

    /// <summary>A set piece comes at least this often, whichever springs are taken.</summary>
    [Authored] public int SectionsPerSetPiece { get; set; } = 3;

    /// <summary>Floor beyond the springs, for cameras and dashes that overshoot.</summary>
    [Authored] public float RunOutLength { get; set; } = 60;

    /// <summary>A dash ends only with 100 units of floor ahead: nearer gaps would make it endless.</summary>
    [Authored] public float MinGapFreeLength { get; set; } = 130;

    /// <summary>Road that stays behind the runner: a boss flies up to 40 back.</summary>
    [Authored] public float KeepBehind { get; set; } = 80;

    /// <summary>The zone of the track that is being built, or lies there.</summary>
    public int TrackZoneIndex { get; set; }

    public float SectionLengthAt(float speed) => Math.Clamp(m_sectionSeconds * speed, m_minSectionLength, m_maxSectionLength);
}
