namespace Farlane.Game;

/// <summary>The parts of a scenery template, each with its place in it and with the middle of the islet that it belongs to.</summary>
sealed class Arrangement(SceneObject template)
{
    public (SceneryPart Part, Matrix4x4 Place, Vector3? Islet)[] Parts { get; } =
    [
        .. template.GetAll<SceneryPart>(Reach.AllChildren).ToArray()
            .Where(part => part.Get<ShoreLine>() is null || ShoreLine.IsSupported)
            .Select(part => (part, part.Transform.World, part.Get<Islet>(Reach.Parents)?.Transform.Position)),
    ];

    /// <param name="groundHeight">Of the lowest road, in the world: what lies on the sea is measured from there.</param>
    public void DrawAt(in Matrix4x4 place, float groundHeight)
    {
        Matrix4x4 onSea = place with { M42 = groundHeight };
        foreach ((SceneryPart part, Matrix4x4 within, _) in Parts)
            part.DrawAt(within * (part.IsOnSea ? onSea : place));
    }
}
