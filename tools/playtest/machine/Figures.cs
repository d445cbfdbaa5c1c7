namespace Farlane.Playtest;

/// <summary>What some frames cost. Times are medians in milliseconds.</summary>
/// <param name="FloorMs">What a frame's draw list costs when it is only drawn again, without the game.</param>
/// <param name="OverFloor">Step and drawing together, in floors.</param>
/// <param name="WorstStepMs">The longest step: a stutter shows here.</param>
/// <param name="WorstStepCpuMs">The same in processor time, which a busy machine hardly changes.</param>
/// <param name="MostDraws">Of one frame; so are the triangles.</param>
sealed record Figures(int Frames, double StepMs, double DrawMs, double FloorMs, double OverFloor, double WorstStepMs, double WorstStepCpuMs,
    double AllocatedPerFrame, int Events, int MostDraws, int MostTriangles);
