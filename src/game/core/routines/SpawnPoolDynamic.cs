using System.Diagnostics;

namespace Farlane.Game;

/// <summary>A pool whose templates are loaded and unloaded over several frames.</summary>
public sealed class SpawnPoolDynamic : Component
{
    const double MillisecondsAFrame = 25;

    [Authored] List<SceneObject> m_templates = [];
    [Authored] int m_preload = 1;

    public ObjectPool Pool => field ??= Get<ObjectPool>() ?? Object.Add<ObjectPool>();

    public IEnumerator Load() => Spread(m_templates.Except(Pool.Templates), template => Pool.Add(template, m_preload));

    public IEnumerator Unload() => Spread(Pool.Templates, Pool.Remove);

    static IEnumerator Spread(IEnumerable<SceneObject> templates, Action<SceneObject> work)
    {
        var watch = Stopwatch.StartNew();
        foreach (SceneObject template in templates.ToArray())
        {
            work(template);
            if (watch.Elapsed.TotalMilliseconds <= MillisecondsAFrame)
                continue;
            yield return null;
            watch.Restart();
        }
    }
}
