using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Farlane.Engine;
using SDL;
using static SDL.SDL3;

namespace Farlane.Window;

/// <summary>
/// The sound card, fed by a thread of its own, so that a slow frame makes no gap. SDL follows the player to another device, but loses a sound
/// server that is restarted. Only a restart of SDL's audio finds that again, which crashes while the main thread asks for events, and on the
/// main thread would hold the game up for as long as the server takes to answer.
/// </summary>
public sealed unsafe class Speaker : ISpeaker, IDisposable
{
    const int BlockSamples = 256;

    // A garbage collection stops the feeder too, and the queue must outlast it: 58 ms at first, and more once it has run dry.
    // The most, 93 ms, is within the lag that a channel allows for.
    const int FewestBlocksAhead = 10;
    const int MostBlocksAhead = 16;

    readonly Mixer m_mixer = new();
    readonly Thread m_feeder;
    readonly ManualResetEventSlim m_closing = new();
    SDL_AudioStream* m_stream;
    volatile bool m_isDefaultUnknown;

    Speaker()
    {
        m_feeder = new Thread(Feed) { Name = "Speaker", IsBackground = true, Priority = ThreadPriority.AboveNormal };
        m_feeder.Start();
    }

    /// <summary>Null when the machine can play no sound. One that only lacks a device is heard as soon as it has one.</summary>
    public static Speaker? Open()
    {
        HushSoundLibrary();
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "512"u8);
        return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) ? new Speaker() : null;
    }

    public void Play(List<Voice> voices)
    {
        if (m_isDefaultUnknown)
            LookForDefault();
        m_mixer.Play(voices);
    }

    public void Dispose()
    {
        m_closing.Set();
        // Whatever may hold the feeder up, the game closes.
        m_feeder.Join(TimeSpan.FromSeconds(1));
    }

    /// <summary>Headphones may be plugged in after the start.</summary>
    void WaitForDevice()
    {
        const int MillisecondsBetweenLooks = 500;
        int known = 0;
        if (!TryOpen())
            Console.Error.WriteLine("Farlane finds no sound device and plays without sound until there is one.");
        while (m_stream is null && !m_closing.Wait(MillisecondsBetweenLooks))
        {
            if (m_isDefaultUnknown || TryOpen())
                continue;
            int devices;
            SDL_free(SDL_GetAudioPlaybackDevices(&devices));
            m_isDefaultUnknown = devices > known;
            known = devices;
        }
    }

    bool TryOpen()
    {
        var form = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = Mixer.Rate };
        m_stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, null, 0);
        return SDL_ResumeAudioStreamDevice(m_stream);
    }

    /// <summary>
    /// Of the first device that comes, PipeWire tells SDL too early that it is the default one. Nothing plays yet, and the server is there:
    /// starting SDL's audio again takes a frame or two.
    /// </summary>
    void LookForDefault()
    {
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        m_isDefaultUnknown = false;
    }

    void Feed()
    {
        WaitForDevice();
        Vector2* block = stackalloc Vector2[BlockSamples];
        int bytes = BlockSamples * sizeof(Vector2);
        int blocksAhead = Math.Max(FewestBlocksAhead, 2 * DeviceSamples() / BlockSamples);
        bool wasFull = false;
        try
        {
            while (!m_closing.IsSet)
            {
                int queued = SDL_GetAudioStreamQueued(m_stream);
                if (queued == 0 && wasFull)
                    blocksAhead = Math.Max(blocksAhead, MostBlocksAhead);
                wasFull = queued >= blocksAhead * bytes;
                if (wasFull)
                {
                    Thread.Sleep(2);
                    continue;
                }
                m_mixer.Mix(new Span<Vector2>(block, BlockSamples));
                if (!SDL_PutAudioStreamData(m_stream, (nint)block, bytes))
                    throw new IOException(SDL_GetError());
            }
        }
        catch (Exception fault)
        {
            // A lost device costs the sound, not the run.
            Loop.Post(() => Log.Fault(fault, this));
        }
        // Returns only once the sound server has answered.
        SDL_DestroyAudioStream(m_stream);
    }

    /// <summary>How much the device takes at once; it may be more than was asked for.</summary>
    int DeviceSamples()
    {
        SDL_AudioSpec form;
        int samples;
        return SDL_GetAudioDeviceFormat(SDL_GetAudioStreamDevice(m_stream), &form, &samples) ? samples : 0;
    }

    /// <summary>Without a device, the system's sound library would print a page of complaints.</summary>
    static void HushSoundLibrary()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out nint library))
            return;
        var setHandler = (delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)NativeLibrary.GetExport(library, "snd_lib_error_set_handler");
        setHandler(&SayNothing);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void SayNothing()
    {
    }
}
