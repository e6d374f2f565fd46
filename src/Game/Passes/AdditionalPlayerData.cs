/*
 * Copies numbers into the player data when events arrive: a consumption change passes on the
 * population, and a change of passes swaps the observed passes and then sends both star counts.
 * Between swaps, a changed token count arrives through Notify.
 */
namespace Ostrevia.Game;

/// <summary>Updates the numbers that other players see: the inhabitants of the city, and the stars of both mastery passes.</summary>
public sealed class AdditionalPlayerData : IZCObserver<int>
{
    readonly IPlayerData _player;
    readonly IBattlePassService _passes;
    IBattlePass? _flightBattlePass;
    IBattlePass? _truckBattlePass;

    public AdditionalPlayerData(IPlayerData player, IBattlePassService passes, ICityParamsConsumption consumption)
    {
        _player = player;
        _passes = passes;
        passes.OnBattlePassesChange += OnBattlePassesChange;
        consumption.ConsumptionChanged += (kind, value) =>
        {
            if (kind is BuildingConsumptionTypes.CitizensConsumption) player.SetPopulation(value);
        };
    }

    /// <summary>
    /// One observer serves both passes, so the value does not tell which one changed, and both
    /// counts are read again.
    /// </summary>
    public void Notify(int value) => ProfileInfoChanged();

    void OnBattlePassesChange()
    {
        SetBattlePass(_passes.GetBattlePass(GameConst.FLIGHTS_BATTLE_PASS), ref _flightBattlePass);
        SetBattlePass(_passes.GetBattlePass(GameConst.CARGO_BATTLE_PASS), ref _truckBattlePass);
        ProfileInfoChanged();
    }

    void SetBattlePass(IBattlePass? newPass, ref IBattlePass? pass)
    {
        // The observer must be removed before the field is overwritten, since the reference to the
        // old pass is lost afterwards.
        pass?.ViewTokenCount.RemoveObserver(this);
        pass = newPass;
        pass?.ViewTokenCount.AddObserver(this);
    }

    void ProfileInfoChanged()
    {
        // A missing pass counts as 0, which replaces the last count sent.
        _player.SetFlightMastering(_flightBattlePass?.ViewTokenCount.Value ?? 0);
        _player.SetTruckMastering(_truckBattlePass?.ViewTokenCount.Value ?? 0);
    }
}

public static class PlayerDataMasteringRegister
{
    public static void AddAdditionalPlayerData(this ServicesSystem services) => services.Add(services.New<AdditionalPlayerData>());
}
