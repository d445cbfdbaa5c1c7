namespace Farlane.Game;

/// <summary>Tells the spring camera what the chosen courier's head bone is called.</summary>
public sealed class OptionalHeadBoneView : MonoSingleton<OptionalHeadBoneView>
{
    /// <summary>That of the listed couriers, then that of all others.</summary>
    [Authored] string[] boneNames = ["kst_Bip_Head", "kst_Bip Head"];
    [Authored] List<Characters.Type> m_newCharacter = [];
    [Authored] CameraTypeSpring? m_cameraType;

    protected override void Start() => EventDispatch.RegisterInterest("RefreshCarousel", this);

    void Event_RefreshCarousel() => m_cameraType?.KestroHeadBoneName = boneNames[m_newCharacter.Contains(Carousel.FrontCharacter) ? 0 : 1];
}
