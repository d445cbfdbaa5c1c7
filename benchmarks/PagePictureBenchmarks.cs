/*
 * Times Loop.Step with a real Typesetter and Pictures, for a page that is left alone and for
 * labels rewritten before each frame. Both setups call Begin first, since it starts the loop with
 * the files that their pages are loaded from.
 */
using Farlane.Window;

namespace Farlane.Benchmarks;

/// <summary>Whole frames with the real faces and drawings: a page at rest, and 54 labels that all change.</summary>
public class PagePictureBenchmarks
{
    const int Labels = 54;

    readonly List<Text> m_labels = [];
    long m_score;

    [GlobalSetup(Target = nameof(UnchangedPage))]
    public void OpenPage()
    {
        Begin();
        QVLanguage.Start();
        Assets.Load<SceneObject>("store/menu_store_rings").Copy();
    }

    [Benchmark]
    public void UnchangedPage() => Loop.Step();

    [GlobalSetup(Target = nameof(ChangingLabels))]
    public void MakeLabels()
    {
        Begin();
        SceneObject page = Assets.Load<SceneObject>("widgets/page").Copy();
        for (int i = 0; i < Labels; i++)
        {
            Text label = new SceneObject("Label", page).Add<Text>();
            (label.Rim, label.Rect.SizeDelta) = (Colour.Black, new Vector2(400, 50));
            m_labels.Add(label);
        }
    }

    [Benchmark]
    public void ChangingLabels()
    {
        // The score runs on over all labels, so a label's number differs by 54 from its last one.
        // The remainder keeps it from 100,000 to 999,999, always six digits.
        foreach (Text label in m_labels)
            label.Write(100_000 + m_score++ % 900_000, "N0");
        Loop.Step();
    }

    static void Begin()
    {
        var files = new DiskFiles(Path.GetTempPath(), Installation.Content);
        Loop.Start(FarlaneGame.Setup(new Doors { Files = files, Typesetter = new Typesetter(files), Pictures = new Pictures() }));
    }
}
