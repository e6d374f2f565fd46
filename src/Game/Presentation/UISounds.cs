namespace Ostrevia.Game;

/// <summary>Plays the sounds of the interface.</summary>
public interface IUISoundsSystem
{
    void PlayButtonClick();
    void PlayFlightStart();
    void PlayTenderStart();
    void PlayCollectTransport();
    void PlayCollectCommercial();
    void PlayCollectResidential();
    void PlayCollectCollection();

    /// <summary>Plays the sound for a new level or a finished building.</summary>
    void PlayLevelUp();

    void PlayBuildingStand();
    void PlayChestOpen();
    void PlayEndContract();
}

public sealed class UISoundsPlayer(Mixer mixer, Random random) : IUISoundsSystem
{
    public void PlayButtonClick() => PlayKnock("Audio/btn_click");
    public void PlayFlightStart() => Play("Audio/flight_start");
    public void PlayTenderStart() => Play("Audio/truck_sent");
    public void PlayCollectTransport() => Play("Audio/transport_complete");
    public void PlayCollectCommercial() => Play("Audio/commerce_click");
    public void PlayCollectResidential() => Play("Audio/resiedential");
    public void PlayCollectCollection() => PlayFanfare("Audio/collection_collect");
    public void PlayLevelUp() => PlayFanfare("Audio/levelup");
    public void PlayBuildingStand() => PlayKnock("Audio/building_stand");
    public void PlayChestOpen() => PlayFanfare("Audio/chest_open");
    public void PlayEndContract() => Play("Audio/flights_and_orders");

    void Play(string clip) => mixer.PlayOnce(clip);

    void PlayFanfare(string clip) => mixer.PlayOnce(clip, isFanfare: true);

    /// <summary>Plays a frequent sound, each time at a slightly different pitch. Sounds with a melody must keep their pitch.</summary>
    void PlayKnock(string clip) => mixer.PlayOnce(clip, speed: 0.96f + 0.08f * random.NextSingle());
}

public static class UISoundsInstaller
{
    /// <summary>Adds the sounds of the interface. From then on, buttons can be heard.</summary>
    public static void AddUISoundsPlayer(this ServicesSystem services)
    {
        var stage = services.Get<Stage>();
        var sounds = new UISoundsPlayer(stage.Mixer, stage.Random);
        services.Get<IMainScene>().Interface.ClickHeard += sounds.PlayButtonClick;
        services.Add<IUISoundsSystem>(sounds);
    }
}
