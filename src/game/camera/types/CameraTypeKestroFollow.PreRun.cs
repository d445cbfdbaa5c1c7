namespace Farlane.Game;

// On an object of the right name the camera waits at the start, lets the runner pass and turns after him.
public sealed partial class CameraTypeKestroFollow
{
    const string PreRunName = "PreRun Camera";
    const float HoldsUpTo = .5f, TurnsFrom = 4.5f, ShareTowardsRunner = .2f, SettleTime = .5f;

    static readonly Vector3 s_firstLookAt = new(0, 1, 3.5f);

    [Authored] float m_startDelay;
    [Authored] float fCamZoffsetKestro = 5;
    [Authored] float fCamRotationBlendDistance = 6;

    ConfigPreRunCameraStart? m_preRun;
    float m_startTimer;
    Vector3 v3PreRunCamBlendStart, m_prevCamPos;

    bool HoldsAtStart()
    {
        if (m_preRun is null)
            return false;
        if (Transform.Position.Z < m_preRun.PreRunCameraStartPos.Z)
            Transform.Position = m_preRun.PreRunCameraStartPos;
        Transform main = CameraTypeMain.Instance.GetCamera().Transform;
        if (main.Position.Z >= HoldsUpTo)
            return false;
        Transform.LookAt(m_preRun.PreRunCameraStartLookAt, Vector3.UnitY);
        if (m_startTimer > 0)
        {
            m_startTimer -= Time.Delta;
            Transform.Place(main.Position, main.Rotation);
        }
        return true;
    }

    void LookAsPreRun(Vector3 lookedAt)
    {
        if (m_preRun is null)
            return;
        Vector3 runner = Runner.Transform.Position;
        float turned = (runner.Z - TurnsFrom) / fCamRotationBlendDistance;
        Aim(Transform.Position, turned < 0 ? s_firstLookAt : turned < 1 ? TurningAfter(runner, lookedAt, turned) : SettlingOn(runner, lookedAt));
    }

    Vector3 TurningAfter(Vector3 runner, Vector3 lookedAt, float share)
    {
        if (v3PreRunCamBlendStart == Vector3.Zero)
            v3PreRunCamBlendStart = lookedAt - Transform.Position;
        Vector3 start = v3PreRunCamBlendStart, end = new Vector3(0, runner.Y, runner.Z + fCamZoffsetKestro) - Transform.Position;
        end.X = float.Lerp(end.X, runner.X, ShareTowardsRunner);
        Quaternion turn = Quaternion.Slerp(Maths.LookRotation(start, Vector3.UnitY), Maths.LookRotation(end, Vector3.UnitY), share);
        return Transform.Position + Vector3.Transform(Vector3.UnitZ, turn) * float.Lerp(start.Length(), end.Length(), share);
    }

    Vector3 SettlingOn(Vector3 runner, Vector3 lookedAt)
    {
        v3PreRunCamBlendStart = Vector3.Zero;
        Vector3 fromRest = Vector3.Zero;
        return Maths.SmoothDamp(Transform.Position + lookedAt - m_prevCamPos, runner, ref fromRest, SettleTime);
    }
}
