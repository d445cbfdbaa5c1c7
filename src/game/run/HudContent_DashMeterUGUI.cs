namespace Farlane.Game;

/// <summary>Stands in: the dash meter on the HUD.</summary>
public sealed class HudContent_DashMeterUGUI : MonoSingleton<HudContent_DashMeterUGUI>
{
    public void OnActionSetPiece() => Object.Active = false;

    public void OffActionSetPiece() => Object.Active = true;
}
