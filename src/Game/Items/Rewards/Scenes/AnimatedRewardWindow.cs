/*
 * Registers a window that celebrates the drop of a RewardMessage. The message supplies the
 * rewards, an optional heading and the handling of the warehouse button, while RewardSceneModel
 * does the claiming. The view model passes the heading to the window, whose PlayIntro starts the
 * decoration and lets the heading grow in.
 */
namespace Ostrevia.Game;

public sealed class AnimatedRewardWindowModel : RewardSceneModel
{
    readonly RewardMessage _request;

    public AnimatedRewardWindowModel(RewardMessage request, RewardSceneServices services) : base(services)
    {
        _request = request;
        Heading = request.Heading ?? services.Texts.Localize("text_reward_uc");
        SetupRewards(request.Drop.ConvertToListItem());
    }

    public string Heading { get; }
    public RewardContext Context => _request.RewardContext;

    /// <summary>
    /// Both sides must agree: the request can hide the button, but cannot show it during a visit.
    /// </summary>
    public override bool ToWarehouseButtonVisibility => _request.ShowWarehouse && base.ToWarehouseButtonVisibility;

    /// <summary>
    /// Runs the request's action, if there is one, before the base closes the window and opens the
    /// storage.
    /// </summary>
    protected override void GoToWarehouse()
    {
        _request.OnWarehouseAction?.Invoke();
        base.GoToWarehouse();
    }
}

/// <summary>Celebrates a reward of any kind with fireworks in front of an evening sky.</summary>
public sealed class AnimatedRewardWindow() : RewardSceneWindow(RewardSceneGrounds.EveningSky(), isFullScreen: true)
{
    const float TitleFadeStartTime = 0.5f, TitleFadeDuration = 0.5f;

    public void Show(string heading) => Heading.Text = heading;

    protected override Sequence PlayIntro()
    {
        StartDecoration();
        StartFireworks();
        Heading.Position = HeadingPlace with { Y = 290 };
        Heading.Scale = new(0.6f);
        // The heading waits 0.5 seconds, then fades in and grows from 0.6 to 1.3 until second 1;
        // OutBack carries it briefly past 1.3.
        return Stage!.Tweens.Sequence()
            .Insert(TitleFadeStartTime, Heading.FadeTo(1, TitleFadeDuration))
            .Join(Heading.ScaleTo(1.3f, TitleFadeDuration).Eased(Eases.OutBack));
    }
}

public sealed class AnimatedRewardWindowViewModel : RewardSceneViewModel<AnimatedRewardWindowModel, AnimatedRewardWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model.Heading);
        return base.CreateBinders();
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
