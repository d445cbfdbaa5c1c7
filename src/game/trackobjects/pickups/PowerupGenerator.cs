namespace Farlane.Game;

/// <summary>Holds everything that can be picked up but rings. A live event lends it its tokens for as long as it lasts.</summary>
public sealed class PowerupGenerator : HazardGenerator
{
    public SceneObject? GenerateDCPiece(int pieceNumber, LightweightTransform atTransform, Track onTrack, Spline onSpline)
    {
        SceneObject? template = Pool!.Templates.FirstOrDefault(template => template.Get<DCPiece>()?.PieceNumber == pieceNumber);
        return template is null ? null : GenerateSpawnable(template, atTransform, onTrack, onSpline);
    }

    /// <summary>Any token of the present live event; null when there is none.</summary>
    public SceneObject? GenerateEventCollectable(LightweightTransform atTransform, Track onTrack, Spline onSpline)
    {
        SceneObject[] tokens = [.. Pool!.Templates.Where(template => template.Get<EventCollectable>()?.IsValidForCurrentEvent() == true)];
        return tokens.Length == 0 ? null : GenerateSpawnable(tokens[Chance.Below(tokens.Length)], atTransform, onTrack, onSpline);
    }

    public bool IsObjectPooledByName(SceneObject template) => IsObjectPooledByName(template.Name);

    public bool IsObjectPooledByName(string name) => TemplateNamed(name) is not null;

    public void AddToSpawnPool(Transform transformToAdd)
    {
        if (!Pool!.IsSpawned(transformToAdd.Object))
            Pool.Add(transformToAdd.Object, preload: 1);
    }

    public void DestroySpawnPool(string name)
    {
        if (TemplateNamed(name) is { } template)
            Pool!.Remove(template);
    }

    protected override void Start()
    {
        base.Start();
        EventDispatch.RegisterInterest("SpringGestureSuccess", this);
    }

    SceneObject? TemplateNamed(string name) => Pool!.Templates.FirstOrDefault(template => template.Name == name);

    void Event_SpringGestureSuccess() => PowerUps.DoRingPowerupAction(PowerUpsInventory.GetRingsForRingsPickup());
}
