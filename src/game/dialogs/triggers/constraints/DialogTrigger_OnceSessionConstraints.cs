/*
 * Keeps one flag in memory that MarkAsShown sets and nothing here saves or clears, so a restart of
 * the game lets the dialog pass again.
 */
using static Farlane.Game.DialogTriggerController;

namespace Farlane.Game;

/// <summary>Passes once between two starts of the game.</summary>
public sealed class DialogTrigger_OnceSessionConstraints : DialogTriggerBase
{
    bool m_shownThisSession;

    public override TriggerConditions TriggerType => TriggerConditions.OnceSession;

    public override bool CheckConstraint() => !m_shownThisSession;

    public override void MarkAsShown() => m_shownThisSession = true;

    public override bool GetDataFromFeatureState() => true;
}
