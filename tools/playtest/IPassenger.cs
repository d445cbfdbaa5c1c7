namespace Farlane.Playtest;

/// <summary>Comes along with a session and has a turn before each frame: to steer, to watch, or to tell.</summary>
interface IPassenger
{
    void BeforeFrame(Session session);
}
