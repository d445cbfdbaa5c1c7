namespace Farlane.Tests;

public class MotionStateMachineTest
{
    readonly List<string> m_log = [];
    readonly MotionStateMachine m_machine;

    public MotionStateMachineTest()
    {
        Loop.Start(FarlaneGame.Setup());
        m_machine = new MotionStateMachine(new Logging("run", m_log, MotionState.InterruptCode.SuspendMe));
        m_machine.Update();
        m_log.Clear();
    }

    [Fact]
    public void The_first_request_wins_unless_another_is_forced()
    {
        m_machine.RequestState(new Logging("jump", m_log));
        m_machine.RequestState(new Logging("roll", m_log));
        m_machine.ForceState(null);
        m_machine.Update();
        m_machine.RequestState(new Logging("dive", m_log));
        m_machine.ForceState(new Logging("fall", m_log));
        m_machine.Update();
        m_machine.PopTopState();
        Assert.Equal(["exit run", "enter jump", "exit jump", "enter fall", "exit fall", "enter run"], m_log);
    }

    [Fact]
    public void A_state_that_is_about_to_be_covered_is_not_resumed()
    {
        m_machine.RequestState(new Logging("dive", m_log));
        m_machine.Update();
        m_machine.RequestState(new Logging("roll", m_log));
        m_machine.PopTopState();
        m_machine.Update();
        Assert.DoesNotContain("enter run", m_log);
        Assert.Equal(2, m_machine.StateStack.Count);
    }

    sealed class Logging(string name, List<string> log, MotionState.InterruptCode answer = MotionState.InterruptCode.KillMe) : MotionState
    {
        public override void Enter() => log.Add($"enter {name}");

        public override void Exit() => log.Add($"exit {name}");

        public override InterruptCode OnInterrupt(MotionStateMachine machine, MotionState newState) => answer;
    }
}
