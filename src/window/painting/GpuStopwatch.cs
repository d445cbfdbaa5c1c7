using Silk.NET.OpenGL;

namespace Farlane.Window;

/// <summary>Measures how long the GPU works on a picture. It answers some frames later, and is not waited for.</summary>
sealed class GpuStopwatch(GL gl)
{
    readonly uint m_query = gl.GenQuery();
    bool m_isRunning, m_isAsked;

    /// <summary>Of the last picture that was measured.</summary>
    internal float Seconds { get; private set; }

    internal void Start()
    {
        if (m_isAsked)
            Read();
        if (m_isAsked)
            return;
        gl.BeginQuery(QueryTarget.TimeElapsed, m_query);
        m_isRunning = true;
    }

    internal void Stop()
    {
        if (!m_isRunning)
            return;
        gl.EndQuery(QueryTarget.TimeElapsed);
        (m_isRunning, m_isAsked) = (false, true);
    }

    void Read()
    {
        gl.GetQueryObject(m_query, QueryObjectParameterName.ResultAvailable, out int isReady);
        if (isReady == 0)
            return;
        gl.GetQueryObject(m_query, QueryObjectParameterName.Result, out ulong nanoseconds);
        Seconds = (float)TimeSpan.FromTicks((long)nanoseconds / TimeSpan.NanosecondsPerTick).TotalSeconds;
        m_isAsked = false;
    }
}
