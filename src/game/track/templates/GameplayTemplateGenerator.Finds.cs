/*
 * Gives a cell at most one find. PlaceFind tries the kinds in a fixed order and stops at the first
 * that is really placed; a kind that is not due, or whose object cannot be had, leaves the cell to
 * the next. The first three kinds ask their own rules by distance and report back once the object
 * exists. Power-ups come last and depend on a random draw and on the segments since the previous
 * one.
 */
using static Farlane.Game.TrackEntity;

namespace Farlane.Game;

// Challenge pieces, star rings, tokens and power-ups: of those that a cell allows, the first that is due.
public sealed partial class GameplayTemplateGenerator
{
    /// <summary>
    /// Null from StartSection until the first power-up is placed, so the spacing starts afresh with
    /// each section.
    /// </summary>
    int? m_lastPowerupSegment;

    void PlaceFind(TemplateCell cell, Spot spot)
    {
        // Drawn whether it is needed or not: else a star ring that happens to be due would change the rest of the seed's road.
        float draw = cell.Holds(TemplateCell.Powerups) ? rng.NextSingle() : 1;
        // Checked only after the draw, so the random sequence advances equally without a
        // generator.
        if (m_powerups is null)
            return;
        if (cell.Holds(Kind.ChallengePiece) && TryPlaceChallengePiece(m_powerups, spot))
            return;
        if (cell.Holds(Kind.VornRing) && TryPlaceStarRing(m_powerups, spot))
            return;
        if (cell.Holds(Kind.EventCollectable) && TryPlaceToken(m_powerups, spot))
            return;
        if (cell.Holds(TemplateCell.Powerups) && IsPowerupDue(spot.Segment, draw))
            PlacePowerup(m_powerups, cell.Low & TemplateCell.Powerups, spot);
    }

    bool TryPlaceChallengePiece(PowerupGenerator generator, Spot spot)
    {
        if (DCs.AllPiecesCollected() || !DCs.CanSpawnDCCollectable(spot.Distance))
            return false;
        if (generator.GenerateDCPiece(DCs.GetNextPieceNumber(), spot.Transform, track, spot.Spline) is not { } piece)
            return false;

        DCs.SetSpawnedPiece(piece);
        DCs.DCCollectableSpawned(spot.Distance);
        return Enter(piece, Kind.ChallengePiece, spot);
    }

    bool TryPlaceStarRing(PowerupGenerator generator, Spot spot)
    {
        // Enter answers false for a null object, so a ring that was not placed is not reported as
        // spawned.
        if (!VKRGenerator.CanSpawnVKR(spot.Distance) || !Enter(generator.GenerateSpawnable(typeof(VKR), spot.Transform, track, spot.Spline), Kind.VornRing, spot))
            return false;

        VKRGenerator.VKRSpawned(spot.Distance);
        return true;
    }

    bool TryPlaceToken(PowerupGenerator generator, Spot spot)
    {
        if (FestiveEventManager.Instance is not { m_allowCollectableGeneration: true } || !EventCollectableGenerator.CanSpawnEventCollectable(spot.Distance))
            return false;
        if (!Enter(generator.GenerateEventCollectable(spot.Transform, track, spot.Spline), Kind.EventCollectable, spot))
            return false;

        EventCollectableGenerator.EventCollectableSpawned(spot.Distance);
        return true;
    }

    bool IsPowerupDue(TrackSegment segment, float draw)
    {
        GameplayTemplateParameters parameters = GameplayTemplateParameters.Instance;
        // With no earlier power-up the difference is null and the comparison false, so nothing is
        // too soon. With a minimum of 6, a multiplier of 1 and the last one in segment 10,
        // segments 11 to 15 are refused and 16 is allowed.
        bool isTooSoon = segment.Number - m_lastPowerupSegment < parameters.MinSegmentsBetweenPowerups * WockleParameters.Instance.GetBaseSeparationMultiplier();
        return !isTooSoon && draw < parameters.PowerupSpawnChance * WockleParameters.Instance.GetBaseChanceMultiplier();
    }

    void PlacePowerup(PowerupGenerator generator, Kind kind, Spot spot)
    {
        Type wanted = WockleParameters.Instance.ShouldDropZestule() ? typeof(Zestule) : typeof(Capsule);
        SceneObject? placed = generator.GenerateSpawnable(wanted, spot.Transform, track, spot.Spline);
        placed?.Get<Powerup>()?.PowerupType = kind;
        // Only a placed power-up restarts the spacing; after a failure the next cell may try at
        // once.
        if (Enter(placed, kind, spot))
            m_lastPowerupSegment = spot.Segment.Number;
    }
}
