using Lesson = Farlane.Game.TutorialObstacle.Move;

namespace Farlane.Tests;

public class TutorialTest
{
    static readonly (Lesson Lesson, Key Right, Key[] Wrong)[] s_lessons =
    [
        (Lesson.Strafe, Key.Left, [Key.Right, Key.Up, Key.Down]),
        (Lesson.Jump, Key.Up, [Key.Left, Key.Right, Key.Down]),
        (Lesson.Roll, Key.Down, [Key.Right, Key.Up]),
        (Lesson.Roll, Key.Down, [Key.Right, Key.Up]),
        (Lesson.GapJump, Key.Up, [Key.Right, Key.Down]),
        (Lesson.Strike, Key.Space, [Key.Right, Key.Up, Key.Down, Key.Control]),
        (Lesson.Dash, Key.RightControl, [Key.Right, Key.Up, Key.Down, Key.Control]),
    ];

    readonly BootedGame m_game = BootedGame.InMenu();

    public TutorialTest()
    {
        PropertyStore.Store("Tutorial Star Awarded", false);
        PropertyStore.Store("TrackTutorialShown", 0);
        EventDispatch.GenerateEvent("CloudConflictResolved");
        MenuTriggers.Instance.Trigger_StartGame();
        m_game.StepUntil(() => Kestro.Tracker!.TrackPosition > 10);
    }

    static TutorialSystem Tutorial => TutorialSystem.instance()!;

    [Fact]
    public void Each_lesson_waits_for_its_own_move_and_the_end_is_remembered()
    {
        foreach ((Lesson lesson, Key right, Key[] wrong) in s_lessons)
        {
            AwaitStandstill(lesson);
            foreach (Key key in wrong)
                m_game.Press(key);
            Assert.Equal(lesson, Tutorial.AwaitedMove);
            m_game.Press(right);
            m_game.StepUntil(() => Tutorial.AwaitedMove == Lesson.None, seconds: 0.1);
        }
        m_game.StepUntil(() => m_game.Events.Contains("OnSpringEnd"), seconds: 60);
        Assert.DoesNotContain("OnKestroDeath", m_game.Events);
        Assert.Single(m_game.Events, "OnStarRingsAwarded");
        Assert.Equal(1, Time.Scale);

        m_game.Restart();
        Assert.False(TutorialSystem.IsTeaching);
    }

    [Fact]
    public void A_crash_before_the_first_prompt_or_in_any_lesson_leads_back_to_that_lesson()
    {
        Crash();
        foreach ((Lesson lesson, Key right, _) in s_lessons)
        {
            AwaitStandstill(lesson);
            Crash();
            if (lesson == Lesson.Strike)
            {
                AwaitStandstill(Lesson.GapJump);
                m_game.Press(Key.Up);
            }
            AwaitStandstill(lesson);
            m_game.Press(right);
        }
        m_game.StepUntil(() => m_game.Events.Contains("TutorialBankRings"));
        Assert.Equal(s_lessons.Length + 1, m_game.Events.Count(name => name == "OnKestroDeath"));
        Assert.DoesNotContain("ReviveHeadStartActivated", m_game.Events);
    }

    [Fact]
    public void A_tap_on_the_pause_button_is_no_strike_when_the_run_goes_on()
    {
        foreach ((Lesson lesson, Key right, _) in s_lessons.TakeWhile(step => step.Lesson != Lesson.Strike))
        {
            AwaitStandstill(lesson);
            m_game.Press(right);
        }
        AwaitStandstill(Lesson.Strike);
        Vector2 pause = Scenes.FindAll<QVButton>().First(button => button.Object.Name == "Pause").Need<RectTransform>().OnScreen.Centre;
        foreach (Touch.Phase how in (Touch.Phase[])[Touch.Phase.Began, Touch.Phase.Ended])
        {
            m_game.Happen(new WindowEvent.Touched(new Touch(0, how, pause)));
            m_game.Step();
        }
        m_game.Press("Resume");
        m_game.WaitForRun();
        m_game.Step(2);
        Assert.Equal(Lesson.Strike, Tutorial.AwaitedMove);
    }

    [Fact]
    public void Who_has_skipped_it_is_not_prompted_to_strike()
    {
        TutorialSystem.autoskip = true;
        EventDispatch.GenerateEvent("OnTarget");
        Assert.DoesNotContain("TutorialSkorrinTapBegin", m_game.Events);
    }

    void AwaitStandstill(Lesson lesson) => m_game.StepUntil(() => Tutorial.AwaitedMove == lesson && Time.Scale < 0.01f);

    void Crash()
    {
        EventDispatch.GenerateEvent("InstantDeath");
        m_game.StepUntil(() => !Kestro.Tracker!.IsDown);
    }
}
