namespace Farlane.Game;

/// <summary>How many spins a day can be earned with videos. A region may have its own number.</summary>
public sealed class DailySpin : MonoSingleton<DailySpin>
{
    public int freeSpinPerDay { get; private set; }
    public int durationNextFreeSpin { get; private set; }

    public void ParseConfig(DailySpinConfig config)
    {
        freeSpinPerDay = config.freeSpinPerDay ?? freeSpinPerDay;
        durationNextFreeSpin = config.durationNextFreeSpin ?? durationNextFreeSpin;
    }

    protected override void Wake()
    {
        base.Wake();
        TableSection spins = Table.Read("wheel")["spins"];
        ParseConfig(new DailySpinConfig(spins.Get<int>("freeSpinPerDay"), spins.Get<int>("durationNextFreeSpin")));
        if (BuildRegionConfig.Current.DailySpin is { } own)
            ParseConfig(own);
    }
}
