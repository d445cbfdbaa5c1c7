using System.Xml;
using System.Xml.Linq;

namespace Farlane.Game;

/// <summary>The texts that a live event brings along as XML.</summary>
public sealed class Strings
{
    Dictionary<string, string>? m_texts;

    public enum Type
    {
        /// <summary>Begins a new table.</summary>
        Primary,
        Platform,
    }

    /// <summary>False, with the table as it was, when the text is not such a file.</summary>
    public bool LoadXMLStringsFile(string text, string language, Type type)
    {
        if (Parse(text) is not { Name.LocalName: "localisation" } root || !int.TryParse(root.Attribute("count")?.Value, out int count) || count <= 0)
            return false;
        if (type == Type.Primary || m_texts is null)
            m_texts = [];
        foreach (XElement item in root.Elements("string"))
        {
            XElement? entry = item.Elements("text").Elements("entry").FirstOrDefault(IsInLanguage);
            if (item.Attribute("id") is { } id && entry is { Value.Length: > 0 })
                m_texts[QVStrings.PrepareIdentifier(id.Value)] = entry.Value;
        }
        return true;

        bool IsInLanguage(XElement entry) => entry.Attribute("language")?.Value == language.ToLowerInvariant();
    }

    public string GetString(string? id) => m_texts?.GetValueOrDefault(QVStrings.PrepareIdentifier(id ?? ""), "") ?? "Localisation file not loaded";

    static XElement? Parse(string text)
    {
        try
        {
            // This reader refuses document types, whose entities could make a small download fill the memory.
            using var reader = XmlReader.Create(new StringReader(text.TrimStart('\uFEFF')));
            return XElement.Load(reader);
        }
        catch (XmlException fault)
        {
            Log.Warning($"Texts of an event cannot be read: {fault.Message}");
            return null;
        }
    }
}
