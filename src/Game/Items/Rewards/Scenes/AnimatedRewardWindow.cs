namespace Ostrevia.Game;

public sealed class AnimatedRewardWindowModel : RewardSceneModel
{
    readonly RewardMessage _request;

    public AnimatedRewardWindowModel(RewardMessage request, RewardSceneServices services) : base(services)
    {
        _request = request;
        Heading = request.Heading ?? services.Texts.Localize("text_reward_uc");
        AdvancedAnimations &= request.IsFestive;
        IsBrief = !request.IsGreat && !request.Drop.Any(item => IsRarePresent(item.GameItem));
        SetupRewards(request.Drop.ConvertToListItem());
    }

    public string Heading { get; }
    public bool IsFestive => _request.IsFestive;
    public RewardContext Context => _request.RewardContext;

    protected override bool MayLeadToWarehouse => _request.ShowWarehouse && base.MayLeadToWarehouse;

    protected override void GoToWarehouse()
    {
        _request.OnWarehouseAction?.Invoke();
        base.GoToWarehouse();
    }

    /// <summary>
    /// Whether an item is rare enough for a long scene. Money, fuel, passengers, materials, cargo and souvenirs come every day.
    /// </summary>
    static bool IsRarePresent(Entity item) =>
        item.IsBuilding() || item.HasBehaviour<Behavior.Transport>() || item.HasBehaviour<BuffMetaBeh>() || item.HasTag(GameConst.CHEST_TAG_ID);
}

/// <summary>
/// Celebrates a reward of any kind in front of an evening sky. A festive reward also gets fireworks, unless the scene shows everything at once.
/// </summary>
public sealed class AnimatedRewardWindow() : RewardSceneWindow("", RewardSceneGrounds.EveningSky(), isFullScreen: true)
{
    const float TitleFadeStartTime = 0.5f, TitleFadeDuration = 0.5f;

    bool _isFestive;

    public void Show(string heading, bool isFestive)
    {
        Heading.Text = heading;
        _isFestive = isFestive;
    }

    protected override Sequence PlayIntro()
    {
        StartDecoration();
        if (_isFestive) StartFireworks();
        Heading.Position = HeadingPlace with { Y = 290 };
        Heading.Scale = new(0.6f);
        return Stage!.Tweens.Sequence()
            .Insert(TitleFadeStartTime, Heading.FadeTo(1, TitleFadeDuration))
            .Join(Heading.ScaleTo(1.3f, TitleFadeDuration).Eased(Eases.OutBack));
    }
}

public sealed class AnimatedRewardWindowViewModel : RewardSceneViewModel<AnimatedRewardWindowModel, AnimatedRewardWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model.Heading, Model.IsFestive);
        return [.. base.CreateBinders(), new ButtonBinder(View.Background, Model.ButtonOk)];
    }
}

public static class RewardWindowControllerRegister
{
    public static void AddRewardWindowController(this ServicesSystem services)
    {
        services.Add(services.New<RewardSceneServices>());
        services.AddWindow<RewardMessage, AnimatedRewardWindow, AnimatedRewardWindowModel, AnimatedRewardWindowViewModel>(WindowPlace.OverItsKind);
    }
}
