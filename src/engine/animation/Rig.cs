namespace Farlane.Engine;

/// <summary>
/// The objects that some clips move, and the pose that is being mixed for them. Where they stand when the rig is made is their
/// rest. Tracks for objects that are not there are passed over, so that one clip serves bodies with and without a tail.
/// </summary>
sealed class Rig
{
    readonly Joint[] m_joints;

    /// <summary>For each clip the track of each joint.</summary>
    readonly Dictionary<Clip, ClipTrack?[]> m_tracks = [];
    bool m_hasShown;
    float m_easeLeft;
    float m_easeSeconds;

    internal Rig(SceneObject player, IEnumerable<Clip> clips)
    {
        var parts = new Dictionary<string, Transform> { [ClipTrack.Self] = player.Transform };
        foreach (Transform part in player.GetAll<Transform>(Reach.AllChildren))
            parts.TryAdd(part.Object.Name, part);
        var joints = new OrderedDictionary<string, Joint>();
        foreach (ClipTrack track in clips.SelectMany(clip => clip.Tracks))
        {
            if (!parts.TryGetValue(track.Part, out Transform? part))
                continue;
            if (!joints.TryGetValue(track.Part, out Joint? joint))
                joints[track.Part] = joint = new Joint(part);
            joint.Follow(track);
        }
        m_joints = [.. joints.Values];
        foreach (Clip clip in clips)
        {
            ClipTrack?[] tracks = m_tracks[clip] = new ClipTrack?[m_joints.Length];
            foreach (ClipTrack track in clip.Tracks)
                if (joints.IndexOf(track.Part) is >= 0 and var joint)
                    tracks[joint] = track;
        }
    }

    /// <summary>Brings the pose a share of the way to a moment of a clip. A whole clip draws what it does not move to its rest.</summary>
    internal void Mix(Clip clip, float moment, float share, bool isWhole)
    {
        if (!m_tracks.TryGetValue(clip, out ClipTrack?[]? tracks))
            return;
        for (int i = 0; i < m_joints.Length; i++)
        {
            if (tracks[i] is null && !isWhole)
                continue;
            Posture posture = tracks[i]?.At(moment) ?? Posture.Rest;
            m_joints[i].Mixed = share >= 1 ? posture : m_joints[i].Mixed.Towards(posture, share);
        }
    }

    /// <summary>What is shown now fades away over the poses of the next seconds.</summary>
    internal void EaseOut(float seconds)
    {
        if (!m_hasShown)
            return;
        m_easeLeft = m_easeSeconds = seconds;
        foreach (Joint joint in m_joints)
            joint.Left = joint.Shown;
    }

    /// <summary>What is shown now is gone with the next pose.</summary>
    internal void ForgetPose()
    {
        m_hasShown = false;
        m_easeLeft = 0;
    }

    /// <summary>Puts the objects into the mixed pose, some seconds after the last time.</summary>
    internal void Show(float seconds)
    {
        m_hasShown = true;
        m_easeLeft -= seconds;
        float old = m_easeLeft > 0 ? m_easeLeft / m_easeSeconds : 0;
        foreach (Joint joint in m_joints)
            joint.Show(old > 0 ? joint.Mixed.Towards(joint.Left, old * old) : joint.Mixed);
    }

    /// <summary>Writes only what some clip moves: the rest is free for code.</summary>
    sealed class Joint(Transform part)
    {
        readonly Posture m_rest = new(part.LocalRotation, part.LocalPosition, part.LocalScale);
        bool m_turns;
        bool m_moves;
        bool m_grows;

        internal Posture Mixed { get; set; } = Posture.Rest;
        internal Posture Shown { get; private set; }
        internal Posture Left { get; set; }

        internal void Follow(ClipTrack track)
        {
            m_turns |= track.Turns.Length > 0;
            m_moves |= track.Moves.Length > 0;
            m_grows |= track.Sizes.Length > 0;
        }

        internal void Show(in Posture posture)
        {
            Shown = posture;
            if (m_turns)
                part.LocalRotation = m_rest.Turn * posture.Turn;
            if (m_moves)
                part.LocalPosition = m_rest.Move + posture.Move;
            if (m_grows)
                part.LocalScale = m_rest.Size * posture.Size;
        }
    }
}
