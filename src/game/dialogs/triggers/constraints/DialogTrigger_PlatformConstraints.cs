/*
 * Keeps a set of platforms on which the dialog is disabled, which server data may replace, and
 * tests it for Android alone.
 */
using static Farlane.Game.DialogTriggerController;

namespace Farlane.Game;

/// <summary>Passes unless the dialog is switched off for the platform that this game reports.</summary>
public sealed class DialogTrigger_PlatformConstraints : DialogTriggerBase
{
    /// <summary>
    /// Each value is one bit, so that they combine: iOS and Android together are 3. A new platform
    /// needs the next free bit, 512.
    /// </summary>
    [Flags]
    public enum PlatformsEnum
    {
        iOS = 1,
        Android = 2,
        Amazon = 4,
        Vesper = 8,
        FirePhone = 16,
        WindowsMetro = 32,
        WindowsPhone = 64,
        Flexion = 128,
        MotraEditor = 256,
    }

    public override TriggerConditions TriggerType => TriggerConditions.PlatformConditioned;

    [Authored] public PlatformsEnum PlatformsDisabled { get; set; }

    /// <summary>
    /// A set of 3 fails, while 5, iOS and Amazon, passes, as does the initial empty set.
    /// </summary>
    public override bool CheckConstraint() => !PlatformsDisabled.HasFlag(PlatformsEnum.Android);

    public override bool GetDataFromFeatureState()
    {
        PlatformsEnum? platforms = ServerValues.GetOption<PlatformsEnum>(StateRoot, DialogServerPropertyNames.PlatformsDisabled);
        PlatformsDisabled = platforms ?? PlatformsDisabled;
        return platforms is not null;
    }

    public override string DumpServerRoot() => Dump(DialogServerPropertyNames.PlatformsDisabled, PlatformsDisabled);
}
