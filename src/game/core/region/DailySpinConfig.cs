namespace Farlane.Game;

public sealed record DailySpinConfig(int? freeSpinPerDay, int? durationNextFreeSpin);
