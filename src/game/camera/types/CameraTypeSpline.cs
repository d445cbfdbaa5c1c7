namespace Farlane.Game;

/// <summary>The camera of the menu. It stands at the first of two points and glides to the second when a run begins.</summary>
public sealed class CameraTypeSpline : CameraType
{
    [Authored("camPosPoints")] Vector3[] m_CamPosPoints = new Vector3[2];
    [Authored("lookAtPoints")] Vector3[] m_LookAtPoints = new Vector3[2];

    bool m_isMoving;
    float m_timer, m_progress;

    public override string Name => "SplineCam";

    [Authored] public float TransitionTime { get; set; } = 30;

    public void PrepareForMovement()
    {
        (m_isMoving, m_progress) = (false, 0);
        Stand();
    }

    public void StartMovement()
    {
        PrepareForMovement();
        (m_isMoving, m_timer) = (true, 0);
    }

    protected override void Step()
    {
        if (m_isMoving)
        {
            m_progress = TransitionTime > 0 ? Math.Min(1, m_timer / TransitionTime) : 1;
            m_timer += Time.Delta;
            m_isMoving = m_timer < TransitionTime;
        }
        Stand();
    }

    void Stand() => Aim(Vector3.Lerp(m_CamPosPoints[0], m_CamPosPoints[1], m_progress), Vector3.Lerp(m_LookAtPoints[0], m_LookAtPoints[1], m_progress));
}
