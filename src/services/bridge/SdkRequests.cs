namespace Farlane.Services;

/// <summary>
/// How a face answers: once, on the main thread, in a later frame, through the faults and into the list of calls. Beneath a silent
/// SDK it answers "failed" in the end, because most of the game waits without a limit.
/// </summary>
public sealed class SdkRequests(LocalServices services)
{
    public const double UsualPatience = 30;

    /// <param name="name">Face and request in lower case, as a fault names them: "gamebackend.board".</param>
    /// <param name="work">Runs on the database's worker. A <see cref="Refusal"/> from it fails the request with its message.</param>
    /// <param name="patience">Seconds until a silent request fails; infinite where the game has a limit of its own.</param>
    public void Ask<T>(string name, double seconds, Func<Sql, T> work, Action<T> done, Action<string> failed, double patience = UsualPatience)
    {
        LocalBridge bridge = services.Bridge;
        Fault? fault = services.Home.Faults.Take(name);
        bool isRefused = !services.HasNetwork || fault is { LetsWorkHappen: false };
        services.Home.Calls.Note(name, code: isRefused ? Codes.Refused : 0, answer: fault?.ToString());
        if (isRefused)
        {
            string reason = services.HasNetwork ? fault?.Text ?? "Refused" : "No connection";
            bridge.After(seconds, () => failed(reason));
            return;
        }

        Task<T> result = services.Database.Ask(work);
        double late = fault?.Kind switch
        {
            Fault.Kinds.Silent => double.PositiveInfinity,
            Fault.Kinds.Delay => fault.Number / 1000d,
            _ => 0,
        };
        if (seconds + late > patience)
            bridge.After(patience, () => failed("Timed out"));
        else
            bridge.After(seconds + late, Deliver);

        void Deliver()
        {
            if (!result.IsCompleted)
                bridge.When(() => result.IsCompleted, Deliver);
            else if (result.Exception?.InnerException is { } problem)
                Fail(name, problem, failed);
            else
                done(result.Result);
        }
    }

    static void Fail(string name, Exception problem, Action<string> failed)
    {
        if (problem is not Refusal)
            ServiceLog.Fault(name, problem);
        failed(problem.Message);
    }
}
