/*
 * Parses one configuration text into one document, line by line. Read sends each statement to
 * OpenRoot or ReadProperty, which share m_set, the property set that takes the properties now
 * being read. A line that cannot be read is reported through m_problems, and reading goes on with
 * the next.
 */
using System.Text;

namespace Farlane.Game;

public sealed partial class LSONFaster
{
    sealed class Reader(LSONFlags flags)
    {
        readonly LSONFaster m_document = new();
        readonly TextProblems m_problems = new("LSON");
        PropertySet? m_set;
        TextLine m_line;

        public LSONFaster Read(string text)
        {
            foreach (TextLine line in TextLine.Statements(text, m_problems))
            {
                m_line = line;
                if (line.Text.StartsWith('['))
                    OpenRoot(line.Text);
                else
                    ReadProperty(line.Text);
            }
            m_problems.Finish();
            return m_document;
        }

        void OpenRoot(string line)
        {
            if (!line.EndsWith(']'))
            {
                m_problems.Add(m_line, "the root's name is not closed");
                return;
            }
            string name = line[1..^1].Trim();

            // The properties of a repetition that is not allowed go into a set that nobody holds.
            m_set = new PropertySet();
            // TryAdd runs first, so the root exists when it is indexed, and a new root gets its
            // first set at once; Root.Properties relies on having one.
            if (m_document.m_roots.TryAdd(name, new Root()) || flags.HasFlag(LSONFlags.AllowDuplicateRoots))
                m_document.m_roots[name].Sets.Add(m_set);
        }

        void ReadProperty(string line)
        {
            // Whichever comes first ends the key, so a bracket after the equals sign belongs to
            // the value. In price (locale gbr) = 5 the key ends at 6, the bracket closes at 17 and
            // the equals sign is at 19.
            int keyEnd = line.AsSpan().IndexOfAny('(', '=');
            bool isQualified = keyEnd >= 0 && line[keyEnd] == '(';
            int close = isQualified ? line.IndexOf(')', keyEnd) : keyEnd;
            int equals = close < 0 ? -1 : line.IndexOf('=', close);
            if (keyEnd <= 0 || equals < 0)
                m_problems.Add(m_line, "this is no \"key = value\"");
            else if (m_set is null)
                m_problems.Add(m_line, "a property stands before the first root");
            else if (LSONQualifiers.Parse(isQualified ? line[(keyEnd + 1)..close] : "") is not { } qualifiers)
                m_problems.Add(m_line, "a qualifier is unknown");
            else
                m_set.Add(line[..keyEnd].Trim().ToLowerInvariant(), new Property(Unquote(line[(equals + 1)..].Trim()), qualifiers));
        }

        string Unquote(string value)
        {
            if (!value.StartsWith('"'))
                return value;
            var text = new StringBuilder();
            for (int i = 1; i < value.Length; i++)
            {
                // Only a quote at the very end closes the value. With text after it, the whole
                // value is returned as written, quotes included.
                if (value[i] == '"')
                    return i == value.Length - 1 ? text.ToString() : value;
                bool isEscape = value[i] == '\\' && i + 1 < value.Length && value[i + 1] is '"' or '\\' or 'n';
                // Other backslashes stay as they are. An escape is consumed as a pair, so two
                // backslashes and an n give one backslash and an n, not a line break.
                if (isEscape)
                    i++;
                text.Append(isEscape && value[i] == 'n' ? '\n' : value[i]);
            }
            m_problems.Add(m_line, "the quote is not closed");
            return text.ToString();
        }
    }
}
