namespace Farlane.Builder;

/// <summary>Something that is made anew when the contents of its inputs have changed. Jobs run side by side.</summary>
/// <param name="Name">No other job has the same: "characters/Kestro".</param>
/// <param name="Inputs">Files and folders, from the top of the project: its recipes and the source files of its maker.</param>
sealed record Job(string Name, string[] Inputs, Action<Output> Make);
