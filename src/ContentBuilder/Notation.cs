using System.Globalization;
using System.Text.RegularExpressions;

namespace Ostrevia.ContentBuilder;

/// <summary>Reads the times, shares and chances that authors write.</summary>
public static partial class Notation
{
    /// <summary>Reads a time such as "1d 2h 30m 5s".</summary>
    public static bool TrySeconds(Source value, out long seconds)
    {
        var match = Span().Match(value.IsText ? value.Text : "");
        seconds = Part("d") * 86400 + Part("h") * 3600 + Part("m") * 60 + Part("s");
        return match.Length > 0;
        long Part(string unit) => match.Groups[unit] is { Success: true } part ? long.Parse(part.Value, CultureInfo.InvariantCulture) : 0;
    }

    /// <summary>Reads a share, written as 0.25, "0.25" or "25%".</summary>
    public static bool TryFraction(Source value, out decimal fraction)
    {
        bool percent = value.IsText && value.Text.EndsWith('%');
        bool read = decimal.TryParse(percent ? value.Text[..^1] : value.Text, NumberStyles.Float, CultureInfo.InvariantCulture, out fraction);
        if (percent) fraction /= 100;
        return read && (value.IsText || value.IsNumber);
    }

    /// <summary>Reads an amount with its chance, such as "3 at 25%".</summary>
    public static bool TryChance(Source value, out int amount, out Source chance)
    {
        var match = AmountAtChance().Match(value.IsText ? value.Text : "");
        amount = match.Success ? int.Parse(match.Groups["amount"].Value, CultureInfo.InvariantCulture) : 0;
        chance = Source.Word(value.Place, match.Groups["chance"].Value);
        return match.Success;
    }

    [GeneratedRegex(@"^(?<amount>\d{1,9}) at (?<chance>[\d.]+%?)$")]
    private static partial Regex AmountAtChance();

    [GeneratedRegex(@"^(?:(?<d>\d{1,9})d ?)?(?:(?<h>\d{1,9})h ?)?(?:(?<m>\d{1,9})m ?)?(?:(?<s>\d{1,9})s)?$")]
    private static partial Regex Span();
}
