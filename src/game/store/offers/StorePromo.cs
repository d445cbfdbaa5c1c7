namespace Farlane.Game;

/// <summary>A promotion as the server's flags describe it.</summary>
/// <param name="m_runsConstraint">Runs between two pop-ups of its dialog.</param>
public sealed record StorePromo(StorePromoManager.StorePromotionRoots m_promoID, bool m_promoEnabled, DateTime m_endDate, int m_runsConstraint);
