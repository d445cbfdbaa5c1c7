namespace Farlane.Services;

/// <summary>The static members of a Java class, or the methods of one object. A static field is a method without arguments.</summary>
public sealed class JavaClass(string name, CallList calls) : JavaObject
{
    /// <summary>The method that <see cref="IPlatformBridge.New"/> calls; it answers a <see cref="JavaObject"/>.</summary>
    public const string Constructor = "new";

    readonly Dictionary<string, (Func<object?[], object?> Answer, bool IsSecret)> m_methods = [];

    string ShortName => name[(name.LastIndexOf('.') + 1)..];

    /// <param name="isSecret">Keeps arguments and answer out of the list of calls.</param>
    public JavaClass Answers(string method, Func<object?[], object?> answer, bool isSecret = false)
    {
        m_methods.Add(method, (answer, isSecret));
        return this;
    }

    /// <inheritdoc cref="Answers"/>
    public JavaClass Does(string method, Action<object?[]> work, bool isSecret = false)
    {
        return Answers(method, WithoutAnswer, isSecret);

        object? WithoutAnswer(object?[] arguments)
        {
            work(arguments);
            return null;
        }
    }

    /// <summary>For a method whose effect lies outside the game. It shows in the list of calls and nowhere else.</summary>
    public JavaClass Accepts(string method, bool isSecret = false) => Answers(method, _ => null, isSecret);

    public override object? Call(string method, params object?[] arguments)
    {
        if (!m_methods.TryGetValue(method, out (Func<object?[], object?> Answer, bool IsSecret) found))
            throw new JavaException($"No method {method} in {name}");
        object? answer = found.Answer(arguments);
        IEnumerable<KeyValuePair<string, string>> fields = arguments.Select((argument, i) => KeyValuePair.Create($"{i}", Shown(argument)));
        calls.Note($"java:{ShortName}.{method}", fields, answer: answer is null ? null : Shown(answer));
        return answer;

        string Shown(object? value) => found.IsSecret ? CallList.Masked : value is int[] numbers ? string.Join(',', numbers) : $"{value}";
    }

    public override string ToString() => ShortName;
}
