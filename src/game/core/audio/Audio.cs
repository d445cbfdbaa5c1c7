namespace Farlane.Game;

/// <summary>Plays the game's sound effects through a pool of sources, and keeps the player's two sound switches.</summary>
public sealed class Audio : MonoSingleton<Audio>
{
    const string SfxProperty = "SfxVolume", MusicProperty = "MusicVolume";

    /// <summary>How far the pitch of a varied sound may go up or down, as a share of it.</summary>
    const float PitchSpread = .03f;

    static float s_sfxVolume = 1, s_musicVolume = 1, s_globalVolume = 1;

    readonly List<Channel> m_channels = [];

    [Authored] int m_sourceCount = 32;
    [Authored] float m_sfxVolumeModifier = 1;

    /// <summary>What was playing when the game paused is held.</summary>
    public static bool Paused { get; private set; }

    public static bool SFXEnabled
    {
        get => s_sfxVolume > 0;
        set
        {
            s_sfxVolume = value ? 1 : 0;
            PropertyStore.Store(SfxProperty, s_sfxVolume);
            PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        }
    }

    public static bool MusicEnabled
    {
        get => s_musicVolume > 0;
        set
        {
            s_musicVolume = value ? 1 : 0;
            PropertyStore.Store(MusicProperty, s_musicVolume);
            PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        }
    }

    /// <summary>The factor for whoever plays effects through a source of their own.</summary>
    public static float EffectVolume => s_sfxVolume * s_globalVolume;

    public static float MusicVolume => s_musicVolume * s_globalVolume;

    /// <summary>For what is heard every few seconds: it never repeats to the sample.</summary>
    public static void PlayVaried(AudioClip? clip, Vector3? at = null)
        => PlayClip(clip, loop: false, Chance.Between(1 - PitchSpread, 1 + PitchSpread), at: at);

    /// <summary>Plays one of them. A single draw gives the clip and its pitch, so that a seed keeps its course.</summary>
    public static void PlayVaried(AudioClip[] clips)
    {
        if (clips.Length == 0)
            return;
        float draw = Chance.Share * clips.Length;
        int index = (int)draw;
        PlayClip(clips[index], loop: false, float.Lerp(1 - PitchSpread, 1 + PitchSpread, draw - index));
    }

    /// <summary>The handle is null without a clip or a free source. Once its sound is over it may come to mean another.</summary>
    /// <param name="at">Where it happens, if not where the runner is: he is in the middle of the picture.</param>
    public static Transform? PlayClip(AudioClip? clip, bool loop, float pitch = 1, float volume = 1, Vector3? at = null)
        => Instance.Exists ? Instance.Play(clip, loop, pitch, volume * Instance.m_sfxVolumeModifier, SideOf(at)) : null;

    public static Transform? PlayClipOverrideVolumeModifier(AudioClip? clip, bool loop, float volumeMod)
        => Instance.Exists ? Instance.Play(clip, loop, pitch: 1, volumeMod, side: 0) : null;

    public static bool IsPlaying(Transform? handle) => handle?.Get<AudioSource>() is { IsRunning: true, IsPlaying: true };

    public static void Stop(ref Transform? handle)
    {
        handle?.Get<AudioSource>()?.Stop();
        handle = null;
    }

    /// <summary>Stops the first source that plays it.</summary>
    public static void Stop(AudioClip? clip) => Instance?.FindPlaying(clip)?.Source.Stop();

    public static void StopAll()
    {
        Paused = false;
        ForAll(source => source.Stop());
    }

    public static void PauseAll()
    {
        Paused = true;
        ForAll(source => source.IsPaused = true);
    }

    public static void UnpauseAll()
    {
        Paused = false;
        ForAll(source => source.IsPaused = false);
    }

    /// <summary>The factor over all sound: 0 during an advert, 1 after it.</summary>
    public static void ForceVolumeByAds(float value)
    {
        s_globalVolume = value;
        Log.Info("ForceVolumeByAds to : " + value);
    }

    protected override void Wake()
    {
        base.Wake();
        for (int i = 0; i < m_sourceCount; i++)
            m_channels.Add(new Channel(new SceneObject($"Source {i + 1}", Object).Add<AudioSource>()));
        LoadEvent.RegisterInterest(this);
        EventDispatch.RegisterInterest("3rdPartyActive", this);
        EventDispatch.RegisterInterest("3rdPartyInactive", this);
    }

    protected override void LateStep()
    {
        foreach (Channel channel in m_channels)
            channel.Source.Volume = channel.Volume * EffectVolume;
    }

    protected override void OnAppPaused(bool isPaused)
    {
        if (!JXAds.IsShowingAdvert())
            s_globalVolume = isPaused ? 0 : 1;
    }

    void Event_3rdPartyActive() => OnAppPaused(true);

    void Event_3rdPartyInactive() => OnAppPaused(App.IsPaused);

    void Event_OnGameDataLoaded(ActiveProperties activeProperties)
    {
        s_sfxVolume = activeProperties.GetFloatWithDefault(SfxProperty, 1);
        s_musicVolume = activeProperties.GetFloatWithDefault(MusicProperty, 1);
    }

    static void ForAll(Action<AudioSource> change)
    {
        if (Instance.Exists)
            foreach (Channel channel in Instance.m_channels)
                change(channel.Source);
    }

    /// <summary>What is a lane beside the middle of the picture is heard as far to the side as can be.</summary>
    static float SideOf(Vector3? place)
        => place is { } there && Camera.Main is { } camera ? Math.Clamp(camera.Transform.ToLocal(there).X / Track.LaneWidth, -1, 1) : 0;

    Transform? Play(AudioClip? clip, bool loop, float pitch, float volume, float side)
    {
        if (clip is null)
            return null;

        // Two of the same that begin together are only one that is twice as loud.
        if (!loop && FindPlaying(clip, sinceFrame: Time.FrameNumber) is { } twin)
            return twin.Source.Transform;
        foreach (Channel channel in m_channels)
            if (!channel.Source.IsPlaying)
                return channel.Play(clip, loop, pitch, volume, side);
        return null;
    }

    Channel? FindPlaying(AudioClip? clip, int sinceFrame = 0)
    {
        foreach (Channel channel in m_channels)
            if (channel.Source.IsPlaying && channel.Source.Clip == clip && channel.StartFrame >= sinceFrame)
                return channel;
        return null;
    }

    sealed class Channel(AudioSource source)
    {
        public AudioSource Source => source;
        public float Volume { get; private set; }
        public int StartFrame { get; private set; }

        public Transform Play(AudioClip clip, bool loop, float pitch, float volume, float side)
        {
            Volume = volume;
            StartFrame = Time.FrameNumber;
            source.Clip = clip;
            source.Loops = loop;
            source.Pitch = pitch;
            source.Volume = volume * EffectVolume;
            source.Side = side;
            source.Play();
            return source.Transform;
        }
    }
}
