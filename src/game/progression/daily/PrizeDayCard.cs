namespace Farlane.Game;

/// <summary>One day in a row of days with prizes: of the calendar, or of the daily challenge.</summary>
public sealed class PrizeDayCard : Component
{
    static readonly Colour s_faded = Colour.White with { A = .45f };

    [Authored] Image m_card = null!;
    [Authored] Text m_day = null!;
    [Authored] Image m_picture = null!;
    [Authored] Text m_amount = null!;

    /// <summary>Names the prize, on a card that has room for it.</summary>
    [Authored] Text? m_unit;
    [Authored] SceneObject m_tick = null!;
    [Authored] SceneObject m_glow = null!;
    [Authored] Sprite m_aheadCard = null!;
    [Authored] Sprite m_todayCard = null!;
    [Authored] Sprite m_doneCard = null!;

    public enum Standing
    {
        Ahead,
        Today,
        Done,
    }

    public static Standing StandingOf(int day, int today)
    {
        if (day == today)
            return Standing.Today;
        return day < today ? Standing.Done : Standing.Ahead;
    }

    /// <summary>Counts the days from 0. Without a prize the card keeps its picture, for a secret one.</summary>
    public void Fill(int day, Prize? prize, Standing standing)
    {
        m_day.Content = QVLanguage.Strings.Format("DAILY_REWARD_DAY", day + 1);
        m_card.Sprite = standing switch
        {
            Standing.Today => m_todayCard,
            Standing.Done => m_doneCard,
            _ => m_aheadCard,
        };
        m_tick.Active = standing == Standing.Done;

        // The secret prize glows on its day, also once it is won.
        m_glow.Active = standing == Standing.Today || standing == Standing.Done && prize is null;
        m_picture.Colour = standing == Standing.Done ? s_faded : Colour.White;
        m_amount.Content = prize?.AmountLabel ?? "";
        if (prize is null)
            return;
        m_picture.Sprite = prize.Entry.LoadSprite();
        m_unit?.Content = QVLanguage.Strings.GetString(prize.Entry.m_title);
    }
}
