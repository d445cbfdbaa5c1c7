/*
 * Plays a script against a session, line by line. Play starts the game through Begin, then gives
 * each line to Timed, which lets a closing "at" come due, and to Do, which offers the words to
 * Steer, Look, Meddle and Await until one knows them. Game time moves only when a command steps
 * the session, so a line is finished before the next one is read. Failures are thrown as
 * ScriptFailure; Play reports them and stops, while Try and PlayTyped report them and go on. The
 * time of the last wait and the choice of keys carry over from line to line.
 */
using System.Globalization;

namespace Farlane.Playtest;

/// <summary>Does what the lines of a script say. tools/playtest/README.md lists them.</summary>
sealed class Director(Session session)
{
    const double UsualPatience = 10;
    const double SecondsALeg = .7;

    readonly Photographer m_photographer = new(session);
    readonly Census m_census = new();
    readonly Framing m_framing = new();
    readonly Journal m_journal = new();

    /// <summary>When the last wait was over; "at" counts from here.</summary>
    double m_lastWait;

    /// <summary>Buttons are pressed by arrows and Enter.</summary>
    bool m_usesKeys;

    /// <summary>
    /// At 60 frames per second a leg takes 42 frames, at 30 it takes 21.
    /// </summary>
    int FramesALeg => (int)Math.Round(SecondsALeg * session.Options.FramesPerSecond);

    public void Play(Script script)
    {
        // Stays null while Begin runs, because Begin does its work before the first line is handed
        // out. An error then names no line.
        Line? current = null;
        try
        {
            // The command line does not check this word. Inside the try, an unknown one is
            // reported like a bad line.
            Do(["pointer", session.Options.Pointer]);
            foreach (Line line in Begin(script.Lines))
            {
                current = line;
                Do(Timed(line.Words));
            }
            // From here on an error is no longer the fault of the last script line.
            current = null;
            if (session.Options.IsTyped)
                PlayTyped();
            session.Pass(session.Options.Seconds);
        }
        catch (Exception fault)
        {
            // For the expected kinds the message is enough; anything else is written whole, with
            // its stack trace.
            session.Report.Error($"{current}: {(fault is ScriptFailure or FormatException or ContentError ? fault.Message : fault)}");
            m_photographer.Shoot("failure");
        }
        // Outside the try, so a failed script also gets its sheet finished and its summary
        // written.
        m_photographer.FinishSheet();
        session.Summarise();
    }

    /// <summary>A line that fails is told, and the next one plays.</summary>
    void PlayTyped()
    {
        // Ends when the input ends. The game stands still while ReadLine waits, since nothing
        // steps the session.
        while (Console.ReadLine() is { } text)
        {
            string[] words = Script.WordsOf(text);
            if (words.Length == 0)
                continue;
            // ArgumentException is among those caught because Enum.Parse throws it for an unknown
            // key. A failure here is written as a value and not as an error, so it does not change
            // the exit code.
            try
            {
                Do(Timed(words));
                session.Report.Value("done", text);
            }
            catch (Exception problem) when (problem is ScriptFailure or FormatException or ArgumentException)
            {
                session.Report.Value("failed", $"{text}: {problem.Message}");
            }
        }
    }

    /// <summary>Starts the game as the first lines ask; answers the lines that are left.</summary>
    IEnumerable<Line> Begin(IReadOnlyList<Line> lines)
    {
        // The scene command starts its own surroundings through Session.Show, so the game is not
        // booted first.
        if (lines is [{ Words: ["scene", _] }, ..])
            return lines;
        // Only an unbroken run at the top counts. With "newcomer", "service ...", "press ...", the
        // first two are used up here and the press is left to play.
        Line[] head = [.. lines.TakeWhile(line => line.Words is ["newcomer"] or ["platform", "none"] or ["service", ..])];
        session.HasPlatform = !head.Any(line => line.Words[0] == "platform");
        session.IsNewcomer = head.Any(line => line.Words[0] == "newcomer");
        // HasPlatform has to be set by now, because Boot reads it when it begins. The service
        // lines wait for the callback: by then the services exist, and the game has not yet asked
        // them anything.
        session.Boot(session.IsNewcomer, prepare: () =>
        {
            foreach (Line line in head.Where(line => line.Words[0] == "service"))
                Do(line.Words);
        });
        return lines.Skip(head.Length);
    }

    /// <summary>Lets the time of a closing "at SECONDS" come; answers the words before it.</summary>
    string[] Timed(string[] words)
    {
        if (words is not [.. var command, "at", var seconds])
            return words;
        // If the last wait ended at 3 s and it is now 3.5 s, "at 2" passes 1.5 s. A moment already
        // gone by gives a negative number, for which Pass steps no frame.
        session.Pass(m_lastWait + Number(seconds) - session.Seconds);
        return command;
    }

    void Do(string[] words)
    {
        // Timed has already taken off a closing "at", so the time passes even if the tried command
        // then fails.
        if (words is ["try", .. var line])
        {
            Try(line);
            return;
        }
        // Each of the four answers false only when no pattern fits, so a known word with the wrong
        // number of arguments ends here too.
        if (!Steer(words) && !Look(words) && !Meddle(words) && !Await(words))
            throw new ScriptFailure("there is no such command");
    }

    /// <summary>For what a player does only when he can: take a ticket while the event lasts, say.</summary>
    void Try(string[] words)
    {
        // Only ScriptFailure is forgiven; a malformed number still goes up to the caller.
        try
        {
            Do(words);
        }
        catch (ScriptFailure problem)
        {
            session.Report.Value("leftOut", $"{string.Join(' ', words)}: {problem.Message}");
        }
    }

    bool Steer(string[] words)
    {
        Hands hands = session.Hands;
        switch (words)
        {
            // Has to come before the plain press, which matches the same words.
            case ["press", var name] when m_usesKeys: KeyWalk.Press(session, ReachObject(name)); break;
            case ["press", var name]: hands.Tap(Reach(name)); break;
            case ["hold", var name]: hands.Down(Reach(name)); break;
            case ["hover", var name]: hands.Hover(Reach(name)); break;
            case ["release"]: hands.Up(); break;
            case ["tap", var x, var y]: hands.Tap(Point(x, y)); break;
            case ["swipe", var direction]: hands.Swipe(direction); break;
            case ["drag", var x, var y, var toX, var toY]: hands.Drag(Point(x, y), Point(toX, toY), frames: 15); break;
            // Four numbers are two corners, the least that make a stroke.
            case ["stroke", .. { Length: >= 4 } corners]: hands.Stroke(Points(corners), FramesALeg); break;
            // Nine words: two places for the fingers to start from, "to", and two places to end
            // at.
            case ["fingers", .. { Length: 9 } places] when places[4] == "to": hands.Fingers(Points(places[..4]), Points(places[5..]), FramesALeg); break;
            case ["pointer", "mouse" or "finger" or "keys"]:
                hands.UsesTouch = words[1] == "finger";
                m_usesKeys = words[1] == "keys";
                break;
            case ["wheel", var steps]: hands.Happen(new WindowEvent.WheelTurned((float)Number(steps))); break;
            case ["keydown", var key]: hands.Happen(new WindowEvent.KeyDown(Enum.Parse<Key>(key))); break;
            case ["keyup", var key]: hands.Happen(new WindowEvent.KeyUp(Enum.Parse<Key>(key))); break;
            case ["key", var key]: hands.Press(Enum.Parse<Key>(key)); break;
            case ["type", var text]: hands.Type(text); break;
            case ["minimise" or "restore"]: hands.Happen(new WindowEvent.Paused(words[0] == "minimise")); break;
            case ["focus", "on" or "off"]: hands.Happen(new WindowEvent.Focused(words[1] == "on")); break;
            case ["autopilot", var manner]: HandOver(manner); break;
            case ["press", "all", var name]: Wayfinder.PressAll(session, name); break;
            case ["get", "to", var name]: Wayfinder.GetTo(session, name); break;
            case ["monkey", var seconds]: new Monkey(session).Play(Number(seconds)); break;
            case ["damage", var cases]: new Wrecker(session).Play(int.Parse(cases)); break;
            case ["diary", var runs]: new Diary(session).Play(int.Parse(runs)); break;
            case ["close"]: hands.Happen(new WindowEvent.Closed()); break;
            default: return false;
        }
        // Plays the gesture to its end, so that the next line finds the hands free.
        while (hands.IsBusy)
            session.Step();
        return true;
    }

    void HandOver(string manner)
    {
        // Both kinds go first, so a new manner replaces the old one instead of steering beside it;
        // "off" adds nothing after this.
        session.Passengers.RemoveAll(passenger => passenger is Autopilot or Fidget);
        session.Passengers.AddRange(manner switch
        {
            "on" => [new Autopilot()],
            "swipes" => [new Autopilot(swipes: true)],
            "random" => [new Fidget(session.Options.Seed, longestRest: 1.5)],
            "careless" => [new Autopilot(), new Fidget(session.Options.Seed, longestRest: 8)],
            "off" => (IPassenger[])[],
            _ => throw new ScriptFailure("the autopilot can be on, swipes, careless, random or off"),
        });
    }

    bool Look(string[] words)
    {
        switch (words)
        {
            case ["shot", var name]: m_photographer.Shoot(name); break;
            case ["shot", var name, var member]: m_photographer.Develop(name, Handle.To(member).Value as Texture); break;
            case ["sheet", var name]: m_photographer.BeginSheet(name); break;
            case ["frame"]: m_photographer.AddToSheet(); break;
            case ["strip", var name, var count, "every", var seconds]: m_photographer.Strip(name, int.Parse(count), Number(seconds)); break;
            case ["proofread"]: Proofreader.Read(session, m_photographer); break;
            case ["dialogs", var name, .. var only]: new DialogTour(session, m_photographer).Play(name, only); break;
            case ["tour", var visits]: new PageTour(session).Play(int.Parse(visits)); break;
            // Compiling in the background would compete with the steps and spoil their times, so
            // it is finished first.
            case ["slow", "steps"]: session.FinishCompiling(); session.SlowSteps.Begin(); break;
            case ["slow", "steps", var milliseconds]: session.SlowSteps.Write(session.Report, Number(milliseconds)); break;
            case ["measure", var frames]: session.Measure(int.Parse(frames)); break;
            // The instance added is the one in the field, so a later "census table" can read what
            // it has gathered.
            case ["census"]: session.Passengers.Add(m_census); break;
            case ["census", "table"]: CensusTable.Write(m_census.Runs, session.Report); break;
            case ["framing"]: session.Passengers.Add(m_framing); break;
            case ["framing", "table"]: m_framing.Write(session.Report); break;
            case ["journal"]: session.Passengers.Add(m_journal); break;
            case ["journal", "entry"]: m_journal.Write(session.Report); break;
            case ["listen", var name, var seconds]: Listen(name, Number(seconds)); break;
            // A full collection first, so that garbage is not counted.
            case ["memory"]: session.Report.Value("memory", GC.GetTotalMemory(forceFullCollection: true)); break;
            case ["print", var path]: session.Report.Value(path, Handle.To(path).Value); break;
            default: return false;
        }
        return true;
    }

    void Listen(string name, double seconds)
    {
        session.Ear.Listen();
        session.Pass(seconds);
        session.Report.Value(name, session.Ear.Tell());
    }

    bool Meddle(string[] words)
    {
        switch (words)
        {
            case ["scene", var name]: session.Show(name); break;
            case ["load", var name]: Scenes.Load(name); break;
            case ["marathon"]: session.Passengers.Add(new Marathon(session.Options.Seed, shareOfRevives: 0.9)); break;
            case ["marathon", "endless"]: session.Passengers.Add(new Marathon(session.Options.Seed, shareOfRevives: 1)); break;
            case ["marathon", "mortal"]: session.Passengers.Add(new Marathon(session.Options.Seed, shareOfRevives: 0)); break;
            case ["troubles"]: session.Passengers.Add(new Troubles(session.Options.Seed)); break;
            case ["restart"]: session.Restart(); break;
            // Unlike Restart, this does not call App.Quit first. Passing true skips
            // ReturningPlayer.Prepare, so no returning player is prepared over the files of the
            // run before.
            case ["kill"]: session.Boot(isNewcomer: true); break;
            // The name becomes a folder below the profile, hence letters and digits only. Another
            // name falls through to "no such command".
            case ["device", var name] when name.All(char.IsAsciiLetterOrDigit): session.ChangeDevice(name); break;
            case ["service", _, ..]: ScriptedServices.Switch(string.Join(' ', words[1..])); break;
            case ["raise", var name]: EventDispatch.GenerateEvent(name); break;
            case ["size", var size]: session.Resize(WindowSize.Parse(size)); break;
            case ["set", var path, var value]:
                Handle.To(path).Set(value);
                // The script has changed the game behind the ledger's back, so the ledger takes
                // stock anew, as it does after Session.Measure.
                session.Ledger.TakeStock();
                break;
            case ["call", var path, .. var arguments]:
                // A call that answers null writes no line.
                if (Handle.To(path).Call(arguments) is { } result)
                    session.Report.Value(path, result);
                session.Ledger.TakeStock();
                break;
            default: return false;
        }
        return true;
    }

    bool Await(string[] words)
    {
        // The order matters: the general "wait" and "expect" patterns would also swallow "30
        // frames" and "within 5" as parts of a condition.
        switch (words)
        {
            case ["wait", var seconds]: session.Pass(Number(seconds)); break;
            // Pass turns the seconds back into frames: 30 frames at 60 per second are 0.5 s, and
            // 30 steps again.
            case ["wait", var count, "frames"]: session.Pass(Number(count) / session.Options.FramesPerSecond); break;
            case ["wait" or "expect", .. var condition, "within", var seconds]: Expect(condition, Number(seconds)); break;
            case ["wait", .. var condition]: Expect(condition, UsualPatience); break;
            // With no time allowed, the condition is tested once and no frame is stepped.
            case ["expect", .. var condition]: Expect(condition, 0); break;
            default: return false;
        }
        // Reached only when the wait succeeded, since Expect throws otherwise. A plain "expect"
        // moves this mark as well.
        m_lastWait = session.Seconds;
        // The event has been used; without this the next wait for the same name could be met by it
        // again.
        if (words is [_, "event", var name, ..])
            session.Events.ForgetUpTo(name);
        return true;
    }

    void Expect(string[] condition, double seconds)
    {
        // The condition is tested before each frame and once after the last: 0.5 s at 60 frames
        // per second are 30 steps and 31 tests.
        if (!session.PassUntil(() => Condition.Holds(condition, session), seconds))
            throw new ScriptFailure($"not so{(seconds > 0 ? $" within {seconds} s" : "")}{Condition.Found(condition, session)}");
    }

    /// <summary>Like a person, waits a moment for the button to be there, to come to rest and to be read.</summary>
    Vector2 Reach(string button)
    {
        Vector2? last = null;
        return session.PassUntil(Rests, UsualPatience) ? last!.Value : throw new ScriptFailure($"no button {button} can be pressed; there are: {Buttons.Names()}");

        // Runs once before each frame and compares the button's place with that of the run before.
        // The first run has nothing to compare with, so reaching a button takes at least one
        // frame. A button that vanishes sets the place to null, and the comparison starts over.
        bool Rests()
        {
            Vector2? before = last;
            last = Buttons.Find(button);
            // A button without TimeToRead gives null, which is not false, and so counts as read.
            return last is { } now && before is { } then && Vector2.Distance(now, then) < 2 && Buttons.FindObject(button)!.Get<TimeToRead>()?.IsOver != false;
        }
    }

    SceneObject ReachObject(string button)
    {
        // Called for the waiting; the place is not needed. No frame passes before the next line,
        // so the button is still there.
        Reach(button);
        return Buttons.FindObject(button)!;
    }

    /// <summary>Shares of the window, from the lower left.</summary>
    static Vector2 Point(string x, string y) => new((float)Number(x) * Screen.Width, (float)Number(y) * Screen.Height);

    /// <summary>
    /// An odd count leaves a last chunk of one number, which is refused: five numbers make two
    /// places and a failure.
    /// </summary>
    static Vector2[] Points(string[] numbers)
        => [.. numbers.Chunk(2).Select(pair => pair is [var x, var y] ? Point(x, y) : throw new ScriptFailure("a place is two numbers"))];

    /// <summary>
    /// The invariant culture reads "0.5" alike on a machine that writes decimals with a comma.
    /// </summary>
    static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
}
