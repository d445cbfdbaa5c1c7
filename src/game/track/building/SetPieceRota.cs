using static Farlane.Game.TrackDatabase;

namespace Farlane.Game;

/// <summary>Decides which sections of a run begin with a set piece: the one behind the first spring, and then every so many. The kinds take turns.</summary>
sealed class SetPieceRota(Random rng)
{
    static readonly PieceType[] s_turns = [PieceType.SetPieceCorkscrew, PieceType.SetPieceLoop, PieceType.SetPieceBend];

    // Most runs are short, so they never begin with the sweep, which is the plainest.
    int m_turn = rng.Next(s_turns.Length - 1);
    int m_sectionsToWait;

    /// <summary>Call it once for each section. Null when this one has none.</summary>
    public PieceType? Next(bool isPromised, int sectionsPerSetPiece)
    {
        if (!isPromised && m_sectionsToWait-- > 0)
            return null;

        m_sectionsToWait = sectionsPerSetPiece - 1;
        return s_turns[m_turn++ % s_turns.Length];
    }
}
