namespace Farlane.Game;

/// <summary>Gives the courier the rim light of the zone and the hour.</summary>
public sealed class KestroMaterialManager : Component
{
    [Authored] List<MeshRenderer> m_skimMeshs = [];

    // A courier may be swapped in long after the hour began.
    protected override void Start()
    {
        EventDispatch.RegisterInterests(this, "OnNewGameStarted", "OnUpdateMaterial");
        AskForRimColour();
    }

    protected override void OnDestroyed() => EventDispatch.UnregisterAllInterest(this);

    static void AskForRimColour() => EventDispatch.GenerateEvent("OnResponseRimColor");

    static void Event_OnNewGameStarted() => AskForRimColour();

    void Event_OnUpdateMaterial(Colour rim)
    {
        foreach (MeshRenderer renderer in m_skimMeshs)
            if (renderer.Material.IsOn("ENABLE_RIM"))
                renderer.Material.Set("_RimColor", rim);
    }
}
