namespace Farlane.Game;

/// <summary>What a boss does in some phases. <see cref="Boss"/> enables it for them; disabling stops it where it stands.</summary>
public abstract class BossStage : Component
{
    protected BossMovementController Movement { get; private set; } = null!;
    protected BossAnimationController Animation { get; private set; } = null!;
    protected BossAudioController Sounds { get; private set; } = null!;

    protected static float Pace => BossBattleSystem.Pace;

    protected override void Wake()
    {
        Movement = Need<BossMovementController>();
        Animation = Need<BossAnimationController>();
        Sounds = Need<BossAudioController>();
    }

    protected override void OnDisabled() => StopRoutines();
}
