/*
 * Splits a tagged text into the plain letters to show and a list of spans that say how they look.
 * Read walks from one angle bracket to the next and hands what stands between them to Apply, which
 * returns the new look, or null if it is no valid tag. Both share a stack of open tags, each kept
 * with the look to return to.
 */
using System.Globalization;
using System.Text;

namespace Ostrevia.Engine;

/// <summary>A piece of text in one style, up to <paramref name="End"/>.</summary>
readonly record struct TextSpan(int End, float Size, TextWeight Weight, Colour? Colour);

/// <summary>
/// Reads &lt;b&gt;, &lt;color=#RRGGBB&gt;, &lt;size=36&gt;, &lt;size=+10&gt; and &lt;size=-6&gt;. Tags may be nested, and the tag that was
/// opened last is closed first. Anything else in angle brackets stays in the text.
/// </summary>
static class TextTags
{
    /// <summary>
    /// Clears the caller's list first. Each End counts letters of the returned text, not of the
    /// source: "a&lt;b&gt;b&lt;/b&gt;" returns "ab" with the ends 1, 2 and 2, so a span may be
    /// empty.
    /// </summary>
    public static string Read(string text, TextStyle style, List<TextSpan> spans)
    {
        spans.Clear();
        var look = new TextSpan(0, style.Size, style.Weight, null);
        if (!style.ReadsTags || !text.Contains('<'))
        {
            spans.Add(look with { End = text.Length });
            return text;
        }

        var plain = new StringBuilder(text.Length);
        var open = new Stack<(string Name, TextSpan Before)>();
        int at = 0;
        while (at < text.Length)
        {
            int start = text.IndexOf('<', at);
            int end = start < 0 ? -1 : text.IndexOf('>', start);
            if (end < 0) break;
            var tag = text.AsSpan(start + 1, end - start - 1);
            var next = Apply(tag, look, open);
            plain.Append(text, at, start - at);
            if (next is null)
            {
                // Only the bracket is passed over, because a real tag may begin before the same
                // '>', as in "1 < 2 <b>".
                plain.Append('<');
                at = start + 1;
                continue;
            }

            spans.Add(look with { End = plain.Length });
            look = next.Value;
            at = end + 1;
        }

        plain.Append(text, at, text.Length - at);
        spans.Add(look with { End = plain.Length });
        return plain.ToString();
    }

    static TextSpan? Apply(ReadOnlySpan<char> tag, TextSpan look, Stack<(string Name, TextSpan Before)> open)
    {
        // Peeks before it pops, so a closing tag that doesn't match leaves the stack as it was.
        if (tag is ['/', .. var closed])
            return open.TryPeek(out var last) && closed.Equals(last.Name, StringComparison.OrdinalIgnoreCase) ? open.Pop().Before : null;

        int equals = tag.IndexOf('=');
        string name = (equals < 0 ? tag : tag[..equals]).Trim().ToString().ToLowerInvariant();
        var value = equals < 0 ? default : tag[(equals + 1)..].Trim(" \"");
        // A sign makes the size relative: at size 30, "+10" gives 40, but "36" gives 36.
        TextSpan? next = name switch
        {
            "b" when equals < 0 => look with { Weight = TextWeight.Black },
            "color" when Engine.Colour.TryParse(value, out var colour) => look with { Colour = colour },
            "size" when float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out float size) =>
                look with { Size = Math.Clamp(value[0] is '+' or '-' ? look.Size + size : size, 1, 500) },
            _ => null,
        };
        if (next is not null) open.Push((name, look));
        return next;
    }
}
