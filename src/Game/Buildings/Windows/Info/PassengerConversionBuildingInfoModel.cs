namespace Ostrevia.Game;

/// <summary>
/// The window of a school. It shows whom the school trains and how far the training is, and offers two boosts for all schools.
/// </summary>
public sealed class PassengerConversionBuildingInfoModel : BuildingInfoModel
{
    const float WaitingAlpha = 0.4f;

    static readonly Colour UsualPace = new("C96600");

    readonly PassengerConversionComponent _component;
    readonly IInventoryLimitService _limits;
    readonly Till _till;

    public PassengerConversionBuildingInfoModel(
        PassengerConversionBuildingInfoWindowMessage request,
        BuildingInfoServices services,
        IDb db,
        IInventoryLimitService limits,
        IADSButtonProvider videos,
        Till till)
        : base(services, request.Component.KeyObject.Entity, request.Component.KeyObject.MapObject)
    {
        _component = request.Component;
        _limits = limits;
        _till = till;
        if (_component.Specialist is not { } specialist)
        {
            Log.Error($"empty drop entity{BuildingEntity.Id}");
            return;
        }

        RightPartVisibility.Value = true;
        Work.Show(specialist, specialist, _component.ShowDrop);
        Booster = OfferBoosts(db.GetEntitiesById(GameConst.BUFF_STORE_ID)?.Get<StorePage>(), videos);
    }

    /// <summary>
    /// Whether the terminal has no room for another specialist of this kind. Nobody can leave the school then, so a faster training would not
    /// help.
    /// </summary>
    bool IsTerminalFull => _component.Specialist is { } specialist && _limits.IsLimitReached(specialist);

    protected override void Refresh()
    {
        base.Refresh();
        var boost = _component.Buff;
        Booster?.IsVisible.Value = boost is not null || !IsTerminalFull;
        Booster?.ButtonsBlockVisibility.Value = boost is null;
        Booster?.BuffTimer.Value = boost?.EndTime is { } end ? LocalizeTimeLeft(end - Services.Time.NowUtcUnixTime) : null;

        Work.IconAlpha.Value = _component.Contract is null ? WaitingAlpha : 1;
        if (_component.Contract.IsCompleted()) ShowGraduate();
        else if (_component.Contract is { } contract) ShowTraining(contract, isBoosted: boost is not null);
        else Work.ShowState("text_training_waiting_citizen", timer: null, progress: 0, WorkRings.Waiting);
    }

    /// <summary>
    /// Shows the specialist, who waits in the school until he can walk to a bus stop. He cannot leave while the terminal has no room for him.
    /// </summary>
    void ShowGraduate()
    {
        Work.ShowState("text_training_complete", timer: null, progress: 1, WorkRings.Golden);
        if (IsTerminalFull) Work.Status.Value = Services.Texts.LocalizeFormat("text_no_room_for_item", _component.Specialist!.LocalizeName(Services.Texts));
    }

    void ShowTraining(ITimeContract contract, bool isBoosted)
    {
        // A boost moves the end of the contract, but the contract keeps its old length.
        int duration = isBoosted ? _component.Duration : contract.DurationSeconds;
        float progress = Shares.Ratio(duration - contract.TimeLeft.Value, duration);
        Work.ShowState("text_training_progress", LocalizeTimeLeft(_component.DeltaTime), progress, isBoosted ? WorkRings.Golden : WorkRings.Working);
        Work.TimerColor.Value = isBoosted ? Palette.Good : UsualPace;
    }

    /// <summary>Creates the offer of both boosts. Null unless the shop sells both.</summary>
    BoosterBlockModel? OfferBoosts(StorePage? page, IADSButtonProvider videos)
    {
        var forVideo = page?.Items.Find(item => item.GoodsGameItem.Id is GameConst.CITIZEN_PRODUCTION_BUFF_ADV)?.GoodsGameItem;
        var forHard = page?.Items.Find(item => item.GoodsGameItem.Id is GameConst.CITIZEN_PRODUCTION_BUFF_FOR_HARD);
        if (forVideo is null || forHard is null) return null;

        var video = new VideoRequest(AdvPlace.ShopBuff, forVideo, 1);
        var booster = new BoosterBlockModel { ButtonAdv = new(video, () => StartBoost(forVideo), videos, Services.Time, Services.Texts) };
        booster.ButtonBuy.SetPrice(forHard.CurrencyGameItem, forHard.Count, Services.Texts);
        booster.ButtonBuy.Setup(() => Buy(forHard));
        return booster;
    }

    void Buy(StorePage.StorePageItem offer)
    {
        if (Services.Buffs.GetSameEffectBuff(offer.GoodsGameItem) is not null) Tell("text_buff_already_used");
        else if (_till.TryPay(offer, new BuyInStoreContext(GameConst.BUFF_STORE_ID))) StartBoost(offer.GoodsGameItem);
    }

    /// <summary>Starts a boost, and removes both buttons at once, so that the player does not pay for the other one as well.</summary>
    void StartBoost(Entity boost)
    {
        Services.Buffs.AddBuff(boost);
        Refresh();
    }
}
