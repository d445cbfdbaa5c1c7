namespace Farlane.Game;

/// <summary>The land beside the track, slice by slice. A slice is bent when it comes into sight, in the room of one that was left behind.</summary>
sealed class Banks
{
    const int Behind = 3, Ahead = 8;

    /// <summary>From the middle of a slice to its furthest corner.</summary>
    const float Radius = 55;

    readonly BankSlice[] m_slices = [.. Enumerable.Range(0, Behind + 1 + Ahead).Select(_ => new BankSlice())];

    /// <summary>The track has changed.</summary>
    public void Forget()
    {
        foreach (BankSlice slice in m_slices)
            slice.Number = null;
    }

    /// <param name="position">The track distance that the camera is nearest to.</param>
    public void Draw(Track track, ZoneScenery zone, float position, Vector3 eye)
    {
        int here = (int)(position / BankSlice.Length);
        Vector3 seenFrom = track.Transform.ToLocal(eye) with { Y = 0 };
        for (int number = here - Behind; number <= here + Ahead; number++)
        {
            if (Vector3.Distance(seenFrom, GroundPlan.At(track, (number + .5f) * BankSlice.Length).Middle) > Heights.Sight + Radius)
                continue;
            BankSlice slice = m_slices[(number + m_slices.Length) % m_slices.Length];
            if (slice.Number != number)
                slice.Bend(number, zone.Bank(number), track);
            slice.DrawAt(track.Transform.World);
        }
    }
}
