namespace Farlane.Game;

// What is authored of a battle: its phases, with their shots and gestures.
public sealed partial class BossBattleSystem
{
    public enum DifficultySetting
    {
        Easy,
        Hard,
    }

    public sealed class Phase
    {
        /// <summary>Everything but gaps, springs and dash pads.</summary>
        const uint UsualExclusions = 7310335;

        [Authored] public List<AttackSettings> m_attackSettings = [];
        [Authored] public List<GestureSettings> m_gestureSettings = [];

        public enum Types
        {
            Arrive,
            Intro,
            TransitionToAttack1,
            Attack1Intro,
            Attack1,
            TransitionToAttack2,
            Attack2,
            TransitionToVulnerable,
            Vulnerable,
            Leave,
            Finish,
        }

        [Authored] public bool Enabled { get; set; } = true;
        [Authored] public string? Name { get; set; }

        /// <summary>Seconds. A phase with track gets at least as much road as the runner covers in them.</summary>
        [Authored] public float Duration { get; set; } = 10;
        [Authored] public Types Type { get; set; }
        [Authored] public CameraScheduler.GameCameraType CameraType { get; set; }

        /// <summary>A mask of <see cref="TrackEntity.Kind"/>.</summary>
        [Authored] public uint ExcludedEntities { get; set; } = UsualExclusions;
        [Authored] public uint ExcludedTemplates { get; set; } = 14;

        /// <summary>A bit for each <see cref="MotionState.GestureType"/>.</summary>
        [Authored] public uint ExcludedGestures { get; set; }
        [Authored] public DifficultySetting Difficulty { get; set; }

        /// <summary>Left and right are swapped, for a camera that looks the runner in the face.</summary>
        [Authored] public bool StrafeFlipped { get; set; }

        public float TrackDistance { get; set; }
        public int GestureIndex { get; set; } = -1;
        public bool GesturesCompleted { get; set; }
        public int StartIndex { get; set; } = -1;
        public int TemplateCount { get; set; } = -1;

        public GestureSettings? CurrentGesture => Gesture(GestureIndex);

        /// <summary>Of several such phases in a row a battle plays one.</summary>
        public bool IsVariant => Type is Types.Attack1 or Types.Attack2;

        public bool HasTrack() => Type < Types.Vulnerable;

        public bool IsGestureValid(MotionState.GestureType gestureType) => (ExcludedGestures >> (int)gestureType & 1) == 0;

        public GestureSettings? Gesture(int i) => i >= 0 && i < m_gestureSettings.Count ? m_gestureSettings[i] : null;

        public void StartGestures()
        {
            GestureIndex = m_gestureSettings.Count > 0 ? 0 : -1;
            GesturesCompleted = false;
        }

        /// <summary>The index of the next window, or -1 after the last.</summary>
        public int NextGesture()
        {
            GesturesCompleted = GestureIndex + 1 >= m_gestureSettings.Count;
            return GestureIndex = GesturesCompleted ? -1 : GestureIndex + 1;
        }
    }

    /// <summary>One window of the fight in the sky. Its times are seconds.</summary>
    public sealed class GestureSettings
    {
        /// <summary>The first four are those of <see cref="CartesianDir"/>.</summary>
        public enum Types
        {
            Up,
            Right,
            Down,
            Left,
            TapInZone,
            TapOnScreen,
            Any,
            RandomDirection,
        }

        /// <summary>From the prompt until input counts.</summary>
        [Authored] public float Delay { get; set; } = 1;
        [Authored] public float Duration { get; set; } = 6;

        /// <summary>From the end of the hit to the next prompt.</summary>
        [Authored] public float Wait { get; set; } = 1;
        [Authored] public Types Type { get; set; }

        public static bool IsDirection(Types type) => type <= Types.Left;
    }

    /// <summary>One missile, or one row of mines.</summary>
    public sealed class AttackSettings
    {
        [Authored] public int minesNumber = 1;

        /// <summary>Seconds since the one before.</summary>
        [Authored] public float Delay { get; set; } = 1;

        /// <summary>Where a missile is fired from; negative is behind the runner.</summary>
        [Authored] public float Distance { get; set; } = -10;
    }
}
