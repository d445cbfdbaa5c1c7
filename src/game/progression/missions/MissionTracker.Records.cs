namespace Farlane.Game;

public sealed partial class MissionTracker
{
    const int NoZone = -1;

    /// <summary>One of the three slots. It lives as long as the tracker; a new mission is written into it.</summary>
    public sealed class ActiveMission
    {
        public int m_activeMissionsIndex;
        public MissionSpec m_spec = new();
        public MissionRunTimeData m_runTimeData = new();
        public MissionMetaData m_metaData = new();

        public bool IsCompleted => m_runTimeData.IsFlagSet(MissionRunTimeData.State.Completed);
        public bool IsCoolingDown => m_runTimeData.IsFlagSet(MissionRunTimeData.State.WaitingForCooldown);
        public bool IsForOneRun => m_metaData.IsFlagSet(MissionMetaData.BehaviourFlags.ResetEachRun);

        public bool NeedsOtherCharacter
            => m_spec.m_requiredCharacter != Characters.Type.NoCharacter
                && m_spec.m_requiredCharacter != CharacterState.Instance.ActiveCharacter;
    }

    /// <summary>What a slot asks for. Text and reward are always those of its definition.</summary>
    public sealed class MissionSpec
    {
        public MissionType m_missionType;
        public int m_amountNeeded;
        public bool m_resetEachRun;
        public int m_skipCost = 1;
        public Characters.Type m_requiredCharacter = Characters.Type.NoCharacter;
        public int m_requiredZone = NoZone;

        /// <summary>Null while the slot is empty.</summary>
        public MissionDataSO? m_sourceData;

        public string m_localisationString => m_sourceData?.m_localisationString ?? "";

        /// <summary>The courier who has to run, where it must be a certain one: his name alone is read over.</summary>
        public Sprite? m_icon
            => m_requiredCharacter == Characters.Type.NoCharacter ? m_sourceData?.m_icon : CharacterContentManager.GetFaceSprite(m_requiredCharacter);

        public int m_xpAwarded => m_sourceData?.m_xpAwarded ?? 0;
        public int m_coinsAwarded => m_sourceData?.m_coinsAwarded ?? 0;
    }

    public sealed class MissionRunTimeData
    {
        /// <summary>In the unit of the statistic: distances in tenths of a millimetre, dates in ticks.</summary>
        public long m_amountStart;
        public long m_amountCurrent;

        /// <summary>In the unit that the player reads: times, points, metres, seconds or days.</summary>
        public long m_amountNeeded;
        public int m_stateFlags;

        /// <summary>When it becomes active, as <see cref="DateTime.ToBinary"/> packs it.</summary>
        public long m_startTime;
        public long m_completedOnRunCount;

        /// <summary>The progress that the menus, and the pages of a run, have shown last.</summary>
        public float m_amountAnimated;
        public float m_amountAnimatedIngame;

        [Flags]
        public enum State
        {
            Completed = 1,

            /// <summary>Only in old saves.</summary>
            JustCompleted = 2,
            Initialized = 4,
            Skipped = 8,
            WaitingForCooldown = 16,
            ViewedInMenu = 32,
        }

        public bool IsFlagSet(State flag) => (m_stateFlags & (int)flag) == (int)flag;

        public void EnableFlag(State flag) => m_stateFlags |= (int)flag;

        public void DisableFlag(State flag) => m_stateFlags &= ~(int)flag;

        public void SetAnimatedProgress(float amount)
        {
            m_amountAnimatedIngame = amount;
            if (!InGame())
                m_amountAnimated = amount;
        }
    }

    /// <summary>The statistic that a mission follows, and how.</summary>
    public sealed class MissionMetaData
    {
        public PlayerStats.StatTypes m_trackedType;

        /// <summary>An index into the statistics of that type.</summary>
        public int m_trackedValue;
        public BehaviourFlags m_behaviourFlags;

        [Flags]
        public enum BehaviourFlags
        {
            SpecialCheck = 1,
            ResetEachRun = 2,
            CheckInMenus = 4,
            ConvertToTime = 8,
            StartFromZero = 16,
        }

        public bool IsFlagSet(BehaviourFlags flag) => (m_behaviourFlags & flag) == flag;
    }
}
