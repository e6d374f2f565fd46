using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Lets the collector car drive to the diner and take its coins.</summary>
sealed class V7_TS_3_2_focus_on_commercial(ServiceContainer service, FirstTutorialScene scene) : BaseTutorialStep(service, "v7_3_2_focus_on_commercial")
{
    static readonly Vector3 BeforeDiner = new(-13.46f, 0, 22.08f);

    TaxCar? Car => Service.TaxCollectorSystem.GetFirstCar();

    protected override void Exec()
    {
        Service.TaxCollectorSystem.OnTaxingFinished += Taxed;
        Service.FocusProvider.FocusOnObject += Explain;
        OnFinish(() =>
        {
            Service.TaxCollectorSystem.OnTaxingFinished -= Taxed;
            Service.FocusProvider.FocusOnObject -= Explain;
            Car?.SetCustomSpeed(1);
        });

        scene.Release(FirstTutorialScene.BUS_NODE_TO_LOCK_TAG);
        FocusBetween(Service.FindBuilding(GameConst.COMMERCIAL_TAG_ID), Car?.KeyObject);
        Service.TutorialZoomController.SmoothZoom(TutorialZoomController.Nearest);
        PlaceCar(speed: 0);
    }

    protected override void Retry() => PlaceCar(DriveHomeStep.DoubleSpeed);

    /// <summary>Moves the car to a place near the diner. The car forgets its visits, since it may already have been at the diner.</summary>
    void PlaceCar(float speed)
    {
        Car?.ForgetVisits();
        Service.TaxCollectorSystem.TutorialReplaceCar(Car, BeforeDiner);
        Car?.SetCustomSpeed(speed);
    }

    /// <summary>Lets the guide explain the collector car. The car sets off only now, so that the player has time to read.</summary>
    void Explain()
    {
        Car?.SetCustomSpeed(DriveHomeStep.DoubleSpeed);
        Service.FocusProvider.FocusOnObject -= Explain;
        SayMeanwhile("3_4_orlena_about_tax");
    }

    void Taxed(TaxCar car, MapObject building) => Finish();
}

/// <summary>Lets the collector car bring the coins to the tax office.</summary>
sealed class V7_TS_3_4_orlena_about_tax(ServiceContainer service) : DriveHomeStep(service, "v7_3_4_orlena_about_tax")
{
    static readonly Vector3 TaxOffice = new(5, 0, -2), BeforeTaxOffice = new(2.239f, 0, 4.096f);

    protected override ServiceVehicle? Vehicle => Service.TaxCollectorSystem.GetFirstCar();

    protected override void Exec()
    {
        Service.TaxCollectorSystem.OnFinishRace += Arrive;
        OnFinish(() =>
        {
            Service.TaxCollectorSystem.OnFinishRace -= Arrive;
            Service.TutorialZoomController.SmoothZoom(Service.TutorialZoomController.GetTutorialCameraZoom());
        });
        base.Exec();
    }

    protected override void JumpAhead()
    {
        Service.FocusProvider.ClearTarget();
        Service.CameraSystem.Focus(TaxOffice);
        Service.TaxCollectorSystem.TutorialReplaceCar(Service.TaxCollectorSystem.GetFirstCar(), BeforeTaxOffice);
    }
}

sealed class V7_TS_3_6_orlena_about_expand(ServiceContainer service, FirstTutorialScene scene)
    : DialogStep(service, "v7_3_6_orlena_about_expand", "3_6_orlena_about_expand")
{
    protected override void Exec()
    {
        base.Exec();
        scene.StartCityTraffic().Forget();
    }
}
