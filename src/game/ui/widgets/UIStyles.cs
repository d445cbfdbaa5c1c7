using System.Runtime.InteropServices;

namespace Farlane.Game;

/// <summary>Mesh effects that content names as styles: <c>&lt;UIStyles.Gradient topColor="#FFE78A"/&gt;</c>.</summary>
public static class UIStyles
{
    public sealed class Outline : OutlineEffect;

    public sealed class Shadow : DropShadow;

    /// <summary>Paints over the graphic's own colour, from its bottom or left to its top or right.</summary>
    public sealed class Gradient : MeshEffect
    {
        [Authored] public Colour topColor = Colour.White;
        [Authored] public Colour bottomColor = Colour.Black;
        [Authored] GradientDirection m_gradientDirection;

        public enum GradientDirection
        {
            Vertical,
            Horizontal,
        }

        public GradientDirection gradientDirection
        {
            get => m_gradientDirection;
            set
            {
                m_gradientDirection = value;
                Rebuild();
            }
        }

        public void ReverseGradient()
        {
            (topColor, bottomColor) = (bottomColor, topColor);
            Rebuild();
        }

        protected override void Change(List<PageVertex> corners)
        {
            Span<PageVertex> all = CollectionsMarshal.AsSpan(corners);
            Area bounds = Quads.Around(all);
            int axis = m_gradientDirection == GradientDirection.Vertical ? 1 : 0;
            float start = bounds.Low[axis], length = bounds.Size[axis];
            foreach (ref PageVertex corner in all)
                corner.Colour = Colour.Lerp(bottomColor, topColor, length > 0 ? (corner.Position[axis] - start) / length : 0);
        }
    }
}
