namespace Ostrevia.Game;

/// <summary>Shows on a plate how far a contract has come: a ring, and the time that is left.</summary>
public sealed class ShieldTimer(ILocalizationService texts)
{
    long? _seconds;
    string _text = "";

    public ShieldDescriptionData Add(ShieldDescriptionData plate, ITimeContract contract)
    {
        long seconds = contract.TimeLeft.Value;
        if (seconds != _seconds) _text = texts.LocalizeTime(seconds).Trim();
        _seconds = seconds;
        return plate with { Progress = 1 - contract.Progress, Text = _text };
    }
}

/// <summary>Shows how long a construction or an upgrade still takes.</summary>
public sealed class ConstructionShieldComponent(SiteComponent site, ILocalizationService texts) : ShieldModelComponent
{
    readonly ShieldDescriptionData _plate = new(ShieldIconKeys.Timer, ShieldBackground.Construction, site.OpenWindow);
    readonly ShieldTimer _timer = new(texts);

    public override ShieldDescriptionData? Describe() => site.Contract is { } contract ? _timer.Add(_plate, contract) : null;
}

/// <summary>Offers the next level of a building. The plate shows an arrow, or a price tag for a thing that the player has yet to buy.</summary>
public sealed class UpgradeShieldComponent(UpgradeBuildingComponent upgrade, Action tap, CityChanges changes) : ShieldModelComponent
{
    readonly ShieldDescriptionData _plate = new(GetCustomIconName(upgrade.KeyObject.Entity), ShieldBackground.CanUpgrade, tap);
    readonly Func<bool> _canUpgrade = changes.Keep(upgrade.IsShieldVisible);

    public override ShieldDescriptionData? Describe() => !upgrade.Active && _canUpgrade() ? _plate : null;

    static string GetCustomIconName(Entity building) =>
        building.HasTagFromList(GameConst.CustomUpgradeShieldIconTags) || GameConst.CustomUpgradeShieldIconIds.Contains(building.Id)
            ? ShieldIconKeys.Buy
            : ShieldIconKeys.Upgrade;
}
