namespace Farlane.Game;

/// <summary>Sets one switch: by a button for each of its choices, or by a field. What is wrong with a value takes the place of the help.</summary>
public sealed class SwitchRow : Component
{
    [Authored] Text m_title = null!;
    [Authored] Text m_help = null!;
    [Authored] TextField m_field = null!;

    /// <summary>Inactive; the buttons stand beside it.</summary>
    [Authored] QVButton m_pattern = null!;
    [Authored] Sprite m_chosenFace = null!;
    [Authored] Colour m_problemColour;

    readonly Dictionary<string, QVButton> m_choices = [];
    ISwitchboard m_board = null!;
    Switch m_switch = null!;
    string m_subject = "";
    Colour m_helpColour;

    /// <summary>Makes an active row beside this one.</summary>
    /// <param name="subject">Goes before every value and is the row's title: the calls that a fault is for.</param>
    public SwitchRow Copy(ISwitchboard board, Switch about, string subject = "")
    {
        SwitchRow row = Object.Copy(Object.Parent).Need<SwitchRow>();
        row.m_board = board;
        row.m_switch = about;
        row.m_subject = subject;
        row.Build();
        row.Object.Active = true;
        return row;
    }

    protected override void OnEnabled() => Mark(m_board.Get(m_switch.Name));

    void Build()
    {
        Object.Name = m_subject == "" ? m_switch.Name : m_subject;
        m_title.Content = Object.Name;
        m_help.Content = m_switch.Help;
        m_help.Object.Active = m_switch.Help != "";
        m_helpColour = m_help.Colour;
        m_field.Object.Active = m_switch.Choices.Count == 0;
        if (m_field.Object.Active)
            DebugButtons.Copy(m_pattern, m_switch.Kind == Switch.Kinds.Action ? "Do" : "Set", () => Set(m_field.Content));
        foreach (string choice in m_switch.Choices)
            m_choices[choice] = DebugButtons.Copy(m_pattern, choice, () => Set(choice));
    }

    void Set(string value)
    {
        string? problem = m_board.Set(m_switch.Name, $"{m_subject} {value}");
        m_help.Content = problem ?? m_switch.Help;
        m_help.Colour = problem is null ? m_helpColour : m_problemColour;
        if (problem is null)
            Mark(m_switch.Kind == Switch.Kinds.Action ? value : m_board.Get(m_switch.Name));
    }

    // An action has no value, so it keeps showing what it was given last.
    void Mark(string value)
    {
        if (value == "" && m_switch.Kind == Switch.Kinds.Action)
            return;
        m_field.Content = value;
        foreach ((string choice, QVButton button) in m_choices)
            button.Need<Image>().Sprite = choice == value ? m_chosenFace : m_pattern.Need<Image>().Sprite;
    }
}
