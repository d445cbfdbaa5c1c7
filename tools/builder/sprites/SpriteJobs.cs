namespace Farlane.Builder;

static class SpriteJobs
{
    public static IEnumerable<Job> All() => [new("sprites/ui", ["tools/builder/sprites", "content/ui"], SpriteWriter.WriteAll)];
}
