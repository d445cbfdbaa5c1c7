using Farlane.Engine;
using Farlane.Services;

namespace Farlane;

/// <summary>
/// The way to the local services in a script or test. It waits in real time for the reply, then hands it over at the simulated
/// moment that the reply names, so the same script takes the same frames.
/// </summary>
sealed class SteppedWeb(Task<int?> localPort) : IWeb, IDisposable
{
    /// <summary>The server answers at once; this only keeps a hung one from hanging the script.</summary>
    static readonly TimeSpan s_realLimit = TimeSpan.FromMinutes(1);

    readonly HttpLine m_line = new(localPort);

    public bool IsOnline => true;

    public void Send(WebRequest request)
    {
        var delivery = new Delivery(request);
        Task.Run(() => delivery.Fetch(m_line)).Wait();
        Loop.Post(delivery.Step);
    }

    public void Dispose() => m_line.Dispose();

    sealed class Delivery(WebRequest request)
    {
        /// <summary>Sums of frame times fall just short of round numbers.</summary>
        const double Slack = .0001;

        readonly double m_sentAt = Time.RealNow;
        readonly MemoryStream m_body = new();
        double m_delay;
        long m_length = -1;
        int m_bytesASecond, m_status, m_delivered;
        string? m_error;

        public async Task Fetch(HttpLine line)
        {
            using var patience = new CancellationTokenSource(s_realLimit);
            try
            {
                m_status = await line.Exchange(request, TakeHead, piece => m_body.Write(piece), patience.Token);
            }
            catch (Exception fault)
            {
                m_error = HttpLine.ReasonOf(fault);
            }
        }

        public void Step()
        {
            double waited = Time.RealNow - m_sentAt + Slack;
            if (waited >= m_delay)
                Deliver(waited - m_delay);
            else if (waited >= request.Limit.TotalSeconds)
                request.Finish(0, WebRequest.TimedOut);
            if (!request.IsDone)
                Loop.Post(Step);
        }

        void TakeHead(HttpResponseMessage answer)
        {
            m_length = answer.Content.Headers.ContentLength ?? -1;
            if (!answer.Headers.TryGetValues(ScriptedHeaders.After, out IEnumerable<string>? after))
                return;
            m_delay = after.Single() == ScriptedHeaders.Never ? double.PositiveInfinity : int.Parse(after.Single()) / 1000d;
            m_bytesASecond = int.Parse(answer.Headers.GetValues(ScriptedHeaders.Speed).Single());
        }

        void Deliver(double seconds)
        {
            int due = (int)(m_bytesASecond == 0 ? m_body.Length : Math.Min(m_body.Length, seconds * m_bytesASecond));
            request.Begin(m_length);
            request.Receive(m_body.GetBuffer().AsMemory(m_delivered..due));
            m_delivered = due;
            if (due == m_body.Length)
                request.Finish(m_status, m_error);
        }
    }
}
