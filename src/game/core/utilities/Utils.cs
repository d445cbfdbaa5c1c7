namespace Farlane.Game;

public static partial class Utils
{
    /// <summary>Everybody asks here and not the input, since the back key is dead behind a loading screen or a block.</summary>
    public static bool IsBackKeyReleased
        => Input.IsReleased(Key.Escape) && (!LoadingScreenFlow.Covers || DialogStack.IsOverLoadingScreen) && !ScreenBlockController.IsBlocking;

    /// <summary>Linear, and never outside the output range, whichever way that runs.</summary>
    public static float MapValue(float inVal, float inFrom, float inTo, float outFrom, float outTo)
        => Math.Clamp(MapValue_NoClamp(inVal, inFrom, inTo, outFrom, outTo), Math.Min(outFrom, outTo), Math.Max(outFrom, outTo));

    public static float MapValue_NoClamp(float inVal, float inFrom, float inTo, float outFrom, float outTo)
        => inFrom == inTo ? outFrom : outFrom + (outTo - outFrom) * (inVal - inFrom) / (inTo - inFrom);

    public static float SmoothDamp(float current, float target, ref float vel, float smoothing)
    {
        if (current != target)
            return Maths.SmoothDamp(current, target, ref vel, smoothing);
        vel = 0;
        return target;
    }

    public static ClosestPoint CalculateClosestPoint(Vector3 lineStart, Vector3 lineDir, float lineLength, Vector3 point)
    {
        float along = Math.Max(0, Math.Min(Vector3.Dot(point - lineStart, lineDir), lineLength));
        return new ClosestPoint(along, Vector3.DistanceSquared(lineStart + lineDir * along, point));
    }

    /// <summary>The object itself and inactive ones count, here and in the next two.</summary>
    public static SceneObject? FindTagInChildren(SceneObject root, string tag) => FindBelow(root, tag, candidate => candidate.Tag);

    public static SceneObject? FindChildByName(SceneObject root, string name) => FindBelow(root, name, candidate => candidate.Name);

    public static T? GetComponentInChildren<T>(SceneObject root) where T : class => root.Get<T>(Reach.AllChildren);

    public static T? GetComponentInParent<T>(SceneObject child) where T : class => child.Get<T>(Reach.Parents);

    /// <summary>Calls the method of that name when there is one that takes the values.</summary>
    public static void InstantlyInvoke(object instance, string methodName, object?[]? param, bool requireReceiver = false)
    {
        object?[] values = param ?? [];
        if (Method.Of(instance.GetType(), methodName, values.Length)?.TryCall(instance, values) != true && requireReceiver)
            Log.Warning($"{instance} has no {methodName} that takes {values.Length} values");
    }

    public static int GetEnumCount<T>() where T : struct, Enum => Enum.GetNames<T>().Length;

    /// <summary>Draws from the generator only as far as the result is walked.</summary>
    public static IEnumerable<T> Shuffle<T>(this IEnumerable<T> sequence, Random generator)
    {
        T[] items = [.. sequence];
        for (int i = 0; i < items.Length; i++)
        {
            int drawn = generator.Next(i, items.Length);
            yield return items[drawn];
            items[drawn] = items[i];
        }
    }

    static SceneObject? FindBelow(SceneObject root, string wanted, Func<SceneObject, string> label)
    {
        if (label(root) == wanted)
            return root;
        foreach (SceneObject child in root.Children)
            if (FindBelow(child, wanted, label) is { } found)
                return found;
        return null;
    }

    public readonly record struct ClosestPoint(float LineDistance, float SqrError);
}
