using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;

namespace Farlane.Window;

/// <summary>As much of SVG as the interface's drawings use: paths, groups, clips and gradients.</summary>
sealed class Drawing
{
    readonly XElement m_root;
    readonly Dictionary<string, XElement> m_named = [];

    internal Drawing(byte[] file)
    {
        m_root = XElement.Load(new MemoryStream(file));
        foreach (XElement part in m_root.Descendants())
            if (part.Attribute("id") is { } id)
                m_named.TryAdd(id.Value, part);
    }

    internal float Width => Number(m_root, "width", 1);
    internal float Height => Number(m_root, "height", 1);

    internal void DrawOn(SKCanvas canvas) => DrawChildren(m_root, canvas);

    void DrawChildren(XElement parent, SKCanvas canvas)
    {
        foreach (XElement part in parent.Elements())
        {
            if (part.Name.LocalName is not ("g" or "path"))
                continue;
            int before = canvas.Save();
            Move(part, canvas);
            Clip(part, canvas);
            if (part.Name.LocalName == "g")
                DrawGroup(part, canvas);
            else
                DrawShape(part, canvas);
            canvas.RestoreToCount(before);
        }
    }

    void Clip(XElement part, SKCanvas canvas)
    {
        foreach (XElement shape in Named(part, "clip-path")?.Elements() ?? [])
        {
            using SKPath path = PathOf(shape);
            canvas.ClipPath(path, SKClipOperation.Intersect, antialias: true);
        }
    }

    void DrawGroup(XElement group, SKCanvas canvas)
    {
        if (Number(group, "opacity", 1) is < 1 and float opacity)
        {
            using var veil = new SKPaint { Color = WithOpacity(SKColors.White, opacity) };
            canvas.SaveLayer(veil);
        }
        DrawChildren(group, canvas);
    }

    void DrawShape(XElement shape, SKCanvas canvas)
    {
        using SKPath path = PathOf(shape);
        if (shape.Attribute("fill")?.Value != "none")
        {
            using SKPaint brush = PaintOf(shape, "fill");
            canvas.DrawPath(path, brush);
        }
        if (shape.Attribute("stroke") is not { Value: not "none" })
            return;
        using SKPaint pen = PaintOf(shape, "stroke");
        pen.Style = SKPaintStyle.Stroke;
        pen.StrokeWidth = Number(shape, "stroke-width", 1);
        pen.StrokeCap = shape.Attribute("stroke-linecap")?.Value == "round" ? SKStrokeCap.Round : SKStrokeCap.Butt;
        pen.StrokeJoin = shape.Attribute("stroke-linejoin")?.Value == "round" ? SKStrokeJoin.Round : SKStrokeJoin.Miter;
        canvas.DrawPath(path, pen);
    }

    SKPaint PaintOf(XElement shape, string attribute)
    {
        float opacity = Number(shape, "opacity", 1);
        if (Named(shape, attribute) is not { } gradient)
            return new SKPaint { IsAntialias = true, Color = WithOpacity(SKColor.Parse(shape.Attribute(attribute)?.Value ?? "#000000"), opacity) };
        using SKShader shades = ShaderOf(gradient);
        return new SKPaint { IsAntialias = true, Color = WithOpacity(SKColors.White, opacity), Shader = shades };
    }

    XElement? Named(XElement part, string attribute)
        => part.Attribute(attribute)?.Value is { } link && link.StartsWith("url(#", StringComparison.Ordinal) ? m_named[link[5..^1]] : null;

    static SKShader ShaderOf(XElement gradient)
    {
        SKColor[] colours = [.. gradient.Elements().Select(stop => WithOpacity(SKColor.Parse(stop.Attribute("stop-color")?.Value), Number(stop, "stop-opacity", 1)))];
        float[] places = [.. gradient.Elements().Select(stop => Number(stop, "offset", 0))];
        SKPoint Point(string x, string y) => new(Number(gradient, x, 0), Number(gradient, y, 0));
        return gradient.Name.LocalName == "linearGradient"
            ? SKShader.CreateLinearGradient(Point("x1", "y1"), Point("x2", "y2"), colours, places, SKShaderTileMode.Clamp)
            : SKShader.CreateRadialGradient(Point("cx", "cy"), Number(gradient, "r", 1), colours, places, SKShaderTileMode.Clamp);
    }

    static SKPath PathOf(XElement shape)
    {
        SKPath path = SKPath.ParseSvgPathData(shape.Attribute("d")?.Value ?? "") ?? throw new FormatException($"no path: {shape.Attribute("d")}");
        if (shape.Attribute("fill-rule")?.Value == "evenodd")
            path.FillType = SKPathFillType.EvenOdd;
        return path;
    }

    static void Move(XElement part, SKCanvas canvas)
    {
        foreach (string move in part.Attribute("transform")?.Value.Split(')', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) ?? [])
        {
            string[] words = move.Split(['(', ' ', ','], StringSplitOptions.RemoveEmptyEntries);
            float[] by = [.. words.Skip(1).Select(word => float.Parse(word, CultureInfo.InvariantCulture))];
            switch (words[0])
            {
                case "translate": canvas.Translate(by[0], by.ElementAtOrDefault(1)); break;
                case "rotate": canvas.RotateDegrees(by[0], by.ElementAtOrDefault(1), by.ElementAtOrDefault(2)); break;
                case "skewX": canvas.Skew(MathF.Tan(float.DegreesToRadians(by[0])), 0); break;
                case "scale": canvas.Scale(by[0], by[^1]); break;
                default: throw new FormatException($"a drawing cannot {words[0]}");
            }
        }
    }

    static SKColor WithOpacity(SKColor colour, float opacity) => colour.WithAlpha((byte)MathF.Round(opacity * 255));

    static float Number(XElement part, string attribute, float missing)
    {
        if (part.Attribute(attribute)?.Value is not { } text)
            return missing;
        float number = float.Parse(text.TrimEnd('%'), CultureInfo.InvariantCulture);
        return text.EndsWith('%') ? number / 100 : number;
    }
}
