namespace Farlane.Window;

/// <summary>The samples of a clip, one after the other.</summary>
interface ISamples
{
    /// <summary>Left and right; false behind the last one.</summary>
    bool TryRead(out Vector2 sample);

    /// <summary>Back to the first one.</summary>
    void Rewind();
}
