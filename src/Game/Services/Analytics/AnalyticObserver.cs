namespace Ostrevia.Game;

/// <summary>
/// Starts the reports. Each class in the folder Reports has a line for each event of the game that it passes on to the analytics.
/// </summary>
public static class AnalyticObserver
{
    /// <summary>Adds the reports. This must come late, since they listen to nearly every area.</summary>
    public static void AddAnalytic(this ServicesSystem services)
    {
        services.Get<IAnalytic>().SetDependence(services.New<AnalyticPlayer>());
        services.Get<ITimeService>().OnApplicationPauseEvent += services.Get<IAnalyticProfileLoginTable>().OnApplicationPauseEvent;
        services.New<InventoryReports>(services.New<AnalyticDelayedSendStorage>());
        services.New<InterfaceReports>();
        services.New<ProgressReports>();
        services.New<BuildingReports>();
        services.New<VehicleReports>();
        services.New<PurchaseReports>();
        services.New<SocialSDK>();
        MessagingSDK.Start();
    }
}
