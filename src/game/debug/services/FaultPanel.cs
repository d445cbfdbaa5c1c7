namespace Farlane.Game;

/// <summary>The usual faults at one press: for each server, and for each SDK that the game has called so far.</summary>
public sealed class FaultPanel : Component
{
    /// <summary>Inactive; the rows stand beside it.</summary>
    [Authored] SwitchRow m_pattern = null!;
    [Authored] string[] m_servers = [];
    [Authored] string[] m_serverAnswers = [];
    [Authored] string[] m_sdkAnswers = [];

    readonly HashSet<string> m_listed = [];

    protected override void OnEnabled()
    {
        if (Loop.Doors.Platform.Sdk<ISwitchboard>() is not { } board)
            return;
        foreach (string server in m_servers)
            List(board, server, m_serverAnswers);

        // The calls of an SDK are named "face.request"; all others have a colon.
        foreach (ServiceCall call in board.Calls.Where(call => !call.Name.Contains(':')))
            List(board, $"{call.Name.Split('.')[0]}.*", m_sdkAnswers);
    }

    void List(ISwitchboard board, string calls, string[] answers)
    {
        if (m_listed.Add(calls))
            m_pattern.Copy(board, new Switch("fault", Switch.Kinds.Action, answers, "", ""), calls);
    }
}
