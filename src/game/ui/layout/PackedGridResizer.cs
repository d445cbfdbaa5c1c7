namespace Farlane.Game;

/// <summary>Sizes the cells of a grid so that its children fill it, whenever their number changes.</summary>
public sealed class PackedGridResizer : Component
{
    [Authored] int m_rows;
    [Authored] int m_columns;
    [Authored] float m_minWidth;
    [Authored] float m_minHeight;

    /// <summary>Its own when empty.</summary>
    [Authored] Layout? m_grid;

    /// <summary>The grid's when empty.</summary>
    [Authored] RectTransform? m_transform;

    int m_packedChildren;

    protected override void LateStep()
    {
        if (Object.Children.Count == m_packedChildren)
            return;
        m_packedChildren = Object.Children.Count;
        m_grid ??= Need<Layout>();
        if (m_grid.FixedColumns > 0)
            m_columns = m_grid.FixedColumns;
        if (m_grid.FixedRows > 0)
            m_rows = m_grid.FixedRows;
        if (m_columns < 1)
            return;
        Vector2 room = (m_transform ?? m_grid.Rect).Area.Size;
        int columns = Math.Min(m_packedChildren, m_columns);
        int rows = Math.Min(m_rows, (m_packedChildren + m_columns - 1) / m_columns);
        m_grid.Cell = new Vector2(
            CellLength(room.X, m_grid.Spacing.X, columns, m_minWidth) ?? m_grid.Cell.X,
            CellLength(room.Y, m_grid.Spacing.Y, rows, m_minHeight) ?? m_grid.Cell.Y);
    }

    /// <summary>Cells that would be too small are sized as for one fewer. Null when that leaves none.</summary>
    static float? CellLength(float room, float gap, int cells, float smallest)
    {
        float? For(int count) => count > 0 ? (room - gap * (count - 1)) / count : null;
        return For(cells) < smallest ? For(cells - 1) : For(cells);
    }
}
