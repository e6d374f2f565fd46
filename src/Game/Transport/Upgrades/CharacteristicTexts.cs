using System.Globalization;

namespace Ostrevia.Game;

public static class CharacteristicTexts
{
    /// <summary>What a step or a bonus brings: "+25%" of speed, "+5" of cargo, "-10%" of fuel.</summary>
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
