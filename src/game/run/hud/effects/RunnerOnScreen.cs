namespace Farlane.Game;

/// <summary>Where the runner is in the window. Effects of the HUD begin at him and keep off his body.</summary>
static class RunnerOnScreen
{
    /// <summary>Metres from the middle of his body to its side.</summary>
    const float HalfWidth = .35f;

    /// <summary>A bone of the runner in pixels of the window; the window's middle while there is none to be seen.</summary>
    internal static Vector2 Of(string boneName)
    {
        if (Camera.Main is { } camera && Kestro.Bones?.GetValueOrDefault(boneName) is { } bone && camera.ToScreen(bone.Position) is { Z: > 0 } seen)
            return seen.AsVector2();
        return new Vector2(Screen.Width, Screen.Height) / 2;
    }

    /// <summary>How many pixels a place is away from his head and body; negative on them.</summary>
    internal static float GapTo(Vector2 place)
    {
        if (Camera.Main is not { } camera || Kestro.LookAtTransform is not { } face)
            return float.MaxValue;
        Vector2 head = camera.ToScreen(face.Position).AsVector2(), hips = Of("kst_Bip");
        Vector2 side = camera.ToScreen(face.Position + camera.Transform.Right * HalfWidth).AsVector2();
        Vector2 spine = hips - head;
        float along = Math.Clamp(Vector2.Dot(place - head, spine) / MathF.Max(1, spine.LengthSquared()), 0, 1);
        return Vector2.Distance(place, head + spine * along) - Vector2.Distance(head, side);
    }
}
