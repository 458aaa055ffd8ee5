using System.Globalization;
using System.Numerics;
using System.Text;

namespace Zorlane.Host;

/// <summary>Calculates the places of a text's characters. The buffer is reused, so that a new text allocates nothing.</summary>
internal sealed class TextLayout
{
    private const float Slope = 0.2f;

    private readonly Stack<(string Tag, Style Style)> _outer = new();
    private Letter[] _letters = new Letter[32];
    private int _count;
    private (string Text, Font Font, float Size, Vector2 Box, Vector2 Align, bool IsRich, bool Shrinks) _made;

    public ReadOnlySpan<Letter> Letters => _letters.AsSpan(0, _count);

    /// <summary>
    /// Lays out a text unless all arguments are as in the last call. Places are relative to the box's lower left corner. In a box
    /// without width the text doesn't wrap and is aligned around that point.
    /// </summary>
    public void Make(string text, Font font, float size, Vector2 box, Vector2 align, bool isRich, bool shrinks)
    {
        var wanted = (text, font, size, box, align, isRich, shrinks);
        if (_made.Equals(wanted))
            return;
        _made = wanted;
        _count = 0;
        Write(text, font, size, isRich);
        BreakLines(font, shrinks ? Shrink(size, box.X) : size, box, align, wraps: !shrinks);
    }

    /// <summary>Puts all characters into one endless line.</summary>
    private void Write(string text, Font font, float size, bool isRich)
    {
        var style = new Style(font, size, null, 0);
        _outer.Clear();
        float pen = 0;
        int last = 0;
        for (int at = 0; at < text.Length;)
        {
            if (isRich && text[at] == '<' && TryTag(text, ref at, ref style))
                continue;
            Rune.DecodeFromUtf16(text.AsSpan(at), out var rune, out int length);
            at += length;
            int character = rune.Value;
            if (character == '\r')
                continue;

            var letter = new Letter { Font = style.Font, Color = style.Color, Character = character, Start = pen };
            if (character != '\n' && (style.Font.TryFind(character, out var glyph) || style.Font.TryFind(Rune.IsWhiteSpace(rune) ? ' ' : '?', out glyph)))
            {
                pen += style.Font.Kern(last, character) * style.Size;
                var from = new Vector2(pen, 0);
                letter.Low = from + glyph.Low * style.Size;
                letter.High = from + glyph.High * style.Size;
                letter.Slant = new Vector2(glyph.Low.Y, glyph.High.Y) * (style.Slope * style.Size);
                (letter.UpperLeft, letter.LowerRight) = (glyph.UpperLeft, glyph.LowerRight);
                pen += glyph.Advance * style.Size;
            }
            letter.End = pen;
            last = character;
            if (_count == _letters.Length)
                Array.Resize(ref _letters, _count * 2);
            _letters[_count++] = letter;
        }
    }

    /// <summary>Makes the line as narrow as the box, if it is wider. Returns the font's new size.</summary>
    private float Shrink(float size, float width)
    {
        if (_count == 0 || !(width > 0) || _letters[_count - 1].End <= width)
            return size;
        float scale = width / _letters[_count - 1].End;
        foreach (ref var letter in _letters.AsSpan(0, _count))
        {
            (letter.Start, letter.End) = (letter.Start * scale, letter.End * scale);
            (letter.Low, letter.High, letter.Slant) = (letter.Low * scale, letter.High * scale, letter.Slant * scale);
        }
        return size * scale;
    }

    private void BreakLines(Font font, float size, Vector2 box, Vector2 align, bool wraps)
    {
        float width = wraps && box.X > 0 ? box.X : float.PositiveInfinity, height = (font.Ascent + font.Descent) * size;
        int lines = BreakLines(width, box.X, align.X, out bool splitsWord);
        if (lines > 1 && !splitsWord && width < float.PositiveInfinity)
            BreakLines(FindLeastWidth(width, lines), box.X, align.X, out _);

        // Move the lines, which have only numbers so far, to their height in the box.
        float top = (box.Y - lines * height) * align.Y + lines * height - font.Ascent * size;
        for (int i = 0; i < _count; i++)
        {
            ref var letter = ref _letters[i];
            var move = new Vector2(letter.Shift, top - letter.Line * height);
            letter.Low += move;
            letter.High += move;
        }
    }

    /// <summary>
    /// Finds the narrowest width with the same number of lines, which makes them about equally long and leaves no single word in
    /// the last line.
    /// </summary>
    private float FindLeastWidth(float most, int lines)
    {
        float least = most / 2;
        for (int step = 0; step < 7; step++)
        {
            float middle = (least + most) / 2;
            if (BreakLines(middle, 0, 0, out bool splitsWord) == lines && !splitsWord)
                most = middle;
            else
                least = middle;
        }
        return most;
    }

    /// <returns>The number of lines.</returns>
    private int BreakLines(float width, float boxWidth, float align, out bool splitsWord)
    {
        splitsWord = false;
        int lines = 0, start = 0, space = -1;
        for (int i = 0; i < _count; i++)
        {
            ref var letter = ref _letters[i];
            if (letter.Character == '\n')
            {
                EndLine(start, i, lines++, boxWidth, align);
                (start, space) = (i + 1, -1);
            }
            else if (letter.Character == ' ')
                space = i;
            else if (letter.End - _letters[start].Start > width && i > start)
            {
                // Break after the last space, or within a word that is too long for any line.
                int end = space > start ? space : i;
                splitsWord |= end == i;
                EndLine(start, end, lines++, boxWidth, align);
                (start, space) = (end == space ? end + 1 : end, -1);
            }
        }
        EndLine(start, _count, lines++, boxWidth, align);
        return lines;
    }

    private void EndLine(int start, int end, int line, float width, float align)
    {
        while (end > start && _letters[end - 1].Character == ' ')
            end--;
        if (end == start)
            return;
        float from = _letters[start].Start, length = _letters[end - 1].End - from;
        float shift = (width - length) * align - from;
        for (int i = start; i < end; i++)
            (_letters[i].Shift, _letters[i].Line) = (shift, line);
    }

    /// <summary>
    /// Reads &lt;b&gt;, &lt;i&gt;, &lt;color=#rrggbb&gt;, &lt;size=0.5&gt; or &lt;size=80%&gt; and their closing tags. Anything
    /// else is text.
    /// </summary>
    private bool TryTag(string text, ref int at, ref Style style)
    {
        int end = text.IndexOf('>', at);
        if (end < 0)
            return false;
        var tag = text.AsSpan(at + 1, end - at - 1);
        if (tag is ['/', .. var closed])
        {
            if (_outer.Count == 0 || !closed.SequenceEqual(_outer.Peek().Tag))
                return false;
            style = _outer.Pop().Style;
            at = end + 1;
            return true;
        }

        int equals = tag.IndexOf('=');
        var name = equals < 0 ? tag : tag[..equals];
        var value = equals < 0 ? default : tag[(equals + 1)..].Trim('"');
        var inner = style;
        switch (name)
        {
            case "b" when equals < 0:
                inner = style with { Font = style.Font.Bold ?? style.Font };
                break;
            case "i" when equals < 0:
                inner = style with { Slope = Slope };
                break;
            case "color" when Color.TryParse(value.ToString(), out var color):
                inner = style with { Color = color };
                break;
            case "size" when float.TryParse(value.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out float size) && size > 0:
                inner = style with { Size = value.EndsWith("%") ? style.Size * size / 100 : size };
                break;
            default:
                return false;
        }
        _outer.Push((name.ToString(), style));
        style = inner;
        at = end + 1;
        return true;
    }

    private readonly record struct Style(Font Font, float Size, Color? Color, float Slope);
}
