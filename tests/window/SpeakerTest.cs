using System.Runtime.InteropServices;
using Farlane.Window;
using SDL;
using static SDL.SDL3;

namespace Farlane.Tests;

/// <summary>The real speaker, on a device that writes down what it would play.</summary>
public sealed class SpeakerTest : IDisposable
{
    readonly string m_recording = Path.GetTempFileName();

    public void Dispose() => File.Delete(m_recording);

    [Fact]
    public void Music_goes_on_after_an_advert_and_the_speaker_closes()
    {
        // Windows lets nobody else read the file that SDL writes.
        if (OperatingSystem.IsWindows())
            return;
        SDL_SetLogPriority(SDL_LogCategory.SDL_LOG_CATEGORY_AUDIO, SDL_LogPriority.SDL_LOG_PRIORITY_CRITICAL);
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, "disk", SDL_HintPriority.SDL_HINT_OVERRIDE);
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, m_recording, SDL_HintPriority.SDL_HINT_OVERRIDE);
        using Speaker speaker = Speaker.Open()!;
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new ProfileOverContent(new MemoryFiles()), Speaker = speaker }));
        Assets.Load<SceneObject>("core/audio").Copy();

        EventDispatch.GenerateEvent("StartGameState", GameState.Mode.Menu);
        StepUntil(() => IsHeard);
        EventDispatch.GenerateEvent("3rdPartyActive");
        StepUntil(() => !IsHeard);
        EventDispatch.GenerateEvent("3rdPartyInactive");
        StepUntil(() => IsHeard);
    }

    bool IsHeard
    {
        get
        {
            const int Last = 4096;
            using FileStream recording = File.Open(m_recording, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            if (recording.Length < Last)
                return false;
            var bytes = new byte[Last];
            recording.Position = (recording.Length - Last) / sizeof(float) * sizeof(float);
            recording.ReadExactly(bytes);
            return MemoryMarshal.Cast<byte, float>(bytes).ContainsAnyExcept(0);
        }
    }

    static void StepUntil(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(
        () =>
        {
            Loop.Step();
            Thread.Sleep(10);
            return condition();
        },
        TimeSpan.FromSeconds(10)));
}
