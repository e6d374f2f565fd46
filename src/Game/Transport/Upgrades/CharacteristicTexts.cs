using System.Globalization;

namespace Ostrevia.Game;

public static class CharacteristicTexts
{
    /// <summary>Writes the gain from an upgrade or a bonus as text: "+25%" for speed, "+5" for cargo, "-10%" for fuel.</summary>
    public static string FormatGain(this TransportCharacteristic characteristic, float value) => characteristic switch
    {
        TransportCharacteristic.Cargo => $"+{(int)value}",
        TransportCharacteristic.Speed => $"+{Percent(value)}",
        _ => $"-{Percent(value)}",
    };

    public static string NameKey(this TransportCharacteristic characteristic) => characteristic switch
    {
        TransportCharacteristic.Cargo => "text_upg_cargo_desc",
        TransportCharacteristic.Speed => "text_upg_spd_desc",
        _ => "text_upg_fuel_desc",
    };

    static string Percent(float share) => share.ToString("0.##%", CultureInfo.InvariantCulture);
}
