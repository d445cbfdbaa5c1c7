namespace Farlane.Game;

/// <summary>Figures of the beach's backdrop that were borrowed from the enemies' pools go back there when it ends.</summary>
public sealed class BeachScenisFogwumble : Component
{
    [Authored] List<Transform> fogwumbleTransform = [];

    EnemyGenerator? m_enemyGenerator;

    protected override void Start() => m_enemyGenerator = Scenes.Find<EnemyGenerator>();

    protected override void OnDestroyed()
    {
        if (!m_enemyGenerator.Exists)
            return;
        foreach (Transform figure in fogwumbleTransform.Where(figure => figure.Exists))
            m_enemyGenerator.DespwanEnemyObject(figure);
    }
}
