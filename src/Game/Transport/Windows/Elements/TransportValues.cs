namespace Ostrevia.Game;

/// <summary>What windows show of a vehicle at a certain moment.</summary>
public sealed record TransportValues(Entity Entity, string Name)
{
    public int Health { get; init; }
    public int MaxHealth { get; init; }
    public int StarsOn { get; init; }
    public int StarsOff { get; init; }
    public int Capacity { get; init; }
    public bool IsCapacityImproved { get; init; }

    /// <summary>How much fuel the vehicle saves, such as "-25%". Null when it saves none.</summary>
    public string? Fuel { get; init; }

    /// <summary>
    /// How much shorter than usual the vehicle's trips are, written as a gain in speed, such as "+10%". Null when they are not shorter.
    /// </summary>
    public string? Speed { get; init; }

    public float HealthPart => Shares.Ratio(Health, MaxHealth);
    public string HealthText => $"{Health}/{MaxHealth}";

    public static TransportValues Of(Transport transport, ILocalizationService texts)
    {
        var upgrades = transport.TransportUpgrades;
        return new(transport.KeyObject.Entity, transport.KeyObject.Entity.LocalizeName(texts))
        {
            Health = transport.Health,
            MaxHealth = transport.MaxHealth,
            StarsOn = upgrades.UpgradesAmount,
            StarsOff = Math.Max(0, transport.Stars - upgrades.UpgradesAmount),
            Capacity = transport.Cargo,
            IsCapacityImproved = transport.DefaultCapacity > 0 && transport.Cargo > transport.DefaultCapacity,
            Fuel = Gain(TransportCharacteristic.Fuel),
            Speed = Gain(TransportCharacteristic.Speed),
        };

        string? Gain(TransportCharacteristic characteristic) =>
            upgrades.GetTransportCharacteristicValue(characteristic) is > 0 and var share ? characteristic.FormatGain(share) : null;
    }

    public void ShowStars(Stars stars)
    {
        stars.ShowFirst(StarsOn + StarsOff);
        stars.Count = StarsOn;
    }
}

/// <summary>
/// Shows the capacity of a vehicle, the fuel that it saves, and its gain in speed. The last two are green, and hidden when there is no gain.
/// The capacity is green when upgrades have raised it.
/// </summary>
public sealed class TransportParameters : Column
{
    public readonly Fact Capacity, Fuel;
    public readonly Fact Speed = new("IconsClean/Ico_Rapidity", "text_upg_spd_desc");

    public TransportParameters(FleetWindowKind kind)
    {
        Capacity = new(kind.CapacityIcon, kind.Capacity);
        Fuel = new(kind.FuelIcon, "text_params_fuel");
        Fuel.Value.Tint = Speed.Value.Tint = Palette.Good;
        Spacing = 8;
        Stretch = true;
        Add(Capacity, Fuel, Speed);
    }

    public void Show(TransportValues values)
    {
        Capacity.Value.Text = values.Capacity.Grouped();
        Capacity.Value.Tint = values.IsCapacityImproved ? Palette.Good : null;
        Fuel.ShowOrHide(values.Fuel);
        Speed.ShowOrHide(values.Speed);
    }
}
