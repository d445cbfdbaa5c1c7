using Farlane.Builder;

namespace Farlane.Tests;

public sealed class WorkshopTest : IDisposable
{
    readonly string m_project = Directory.CreateTempSubdirectory("farlane").FullName;
    readonly StringWriter m_log = new();
    readonly List<string> m_made = [];

    public WorkshopTest()
    {
        Write("tea/recipe.txt", "green");
        Write("cake/recipe.txt", "plum");
        Assert.True(Build(Cook("tea"), Cook("cake")));
    }

    [Fact]
    public void Only_what_changed_or_went_missing_is_made_again()
    {
        Write("tea/recipe.txt", "green");
        Write("tea/.DS_Store", "how the folder is shown");
        Build(Cook("tea"), Cook("cake"));
        Assert.Empty(m_made);

        Write("tea/recipe.txt", "black");
        Build(Cook("tea"), Cook("cake"));
        Assert.Equal(["tea"], m_made);
        Assert.Equal(["black", "plum"], Served());

        File.Delete(Path.Combine(m_project, "build/content/plum"));
        Build(Cook("tea"), Cook("cake"));
        Assert.Equal(["cake"], m_made);

        Build(Cook("cake"));
        Assert.Equal(["plum"], Served());
    }

    [Fact]
    public void A_failed_job_says_where_and_counts_as_not_done_even_when_its_recipe_is_put_back()
    {
        Write("tea/recipe.txt", "burnt");
        Assert.False(Build(Cook("tea") with { Make = _ => throw new RecipeError("tea/recipe.txt", 3, "too hot") }, Cook("cake")));
        Assert.Contains("tea/recipe.txt(3): error : too hot", m_log.ToString());

        Write("tea/recipe.txt", "green");
        Assert.True(Build(Cook("tea"), Cook("cake")));
        Assert.Equal(["tea"], m_made);
    }

    [Fact]
    public void Two_jobs_may_not_make_the_same_file()
    {
        Write("tea/recipe.txt", "plum");
        Assert.False(Build(Cook("tea"), Cook("cake")));
        Assert.Contains("plum: error : both", m_log.ToString());
    }

    public void Dispose() => Directory.Delete(m_project, recursive: true);

    Job Cook(string dish) => new(dish, [dish], to =>
    {
        lock (m_made)
            m_made.Add(dish);
        to.Text(File.ReadAllText(Path.Combine(m_project, dish, "recipe.txt")), dish);
    });

    bool Build(params Job[] jobs)
    {
        m_made.Clear();
        return new Workshop(m_project, m_log).Run(jobs);
    }

    string[] Served() => [.. new DirectoryInfo(Path.Combine(m_project, "build/content")).GetFiles().Select(file => file.Name).Order()];

    void Write(string file, string text)
    {
        string path = Path.Combine(m_project, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
