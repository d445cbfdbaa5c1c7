/*
 * Asks ZVPlugin for the network state when checked and compares it with TypeOfCheck, which server
 * data may replace.
 */
using static Farlane.Game.DialogTriggerController;

namespace Farlane.Game;

/// <summary>Passes with a network, or without one.</summary>
public sealed class DialogTrigger_InternetConnectivityConstraints : DialogTriggerBase
{
    public enum InternetConnectivityOption
    {
        ShowIfConnected,
        ShowIfNotConnected,
        /// <summary>
        /// Fails with or without a network: it holds the dialog back and doesn't lift the
        /// constraint.
        /// </summary>
        Disabled,
    }

    public override TriggerConditions TriggerType => TriggerConditions.InternetConnectivity;

    /// <summary>
    /// Starts as ShowIfConnected, the enum's zero value, so the order of the options matters.
    /// </summary>
    [Authored] public InternetConnectivityOption TypeOfCheck { get; set; }

    public override bool CheckConstraint() => TypeOfCheck switch
    {
        InternetConnectivityOption.ShowIfConnected => ZVPlugin.IsNetworkConnected(),
        InternetConnectivityOption.ShowIfNotConnected => !ZVPlugin.IsNetworkConnected(),
        _ => false,
    };

    public override bool GetDataFromFeatureState()
    {
        InternetConnectivityOption? option = ServerValues.GetOption<InternetConnectivityOption>(StateRoot, DialogServerPropertyNames.InternetConnection);
        TypeOfCheck = option ?? TypeOfCheck;
        return option is not null;
    }

    public override string DumpServerRoot() => Dump(DialogServerPropertyNames.InternetConnection, TypeOfCheck);
}
