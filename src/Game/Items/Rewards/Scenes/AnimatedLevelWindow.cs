/*
 * Shows one scene for a new level and for a new rank, with a shared window and view model.
 * AddLevelWindows listens for both messages, builds the matching model and queues the window. The
 * view model then hands the texts and the level to the window, and a binder links Slides to Play.
 * PlayIntro lets the dial fall, fill and move to its place, while AddEnding fades in the texts
 * that PlayIntro has hidden. A null Level makes the dial swap its number for a trophy.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Celebrates a new level. The player has already received the reward.</summary>
public sealed record LevelUpWindowMessage(int Level, IReadOnlyList<DropItem> Drop);

/// <summary>Celebrates a new rank of the career. The player has already received the reward.</summary>
public sealed record RankRewardWindowMessage(IReadOnlyList<DropItem> Drop);

public abstract class BasePlayerLevelWindowModel : RewardSceneModel
{
    protected BasePlayerLevelWindowModel(string headerKey, string descriptionKey, IReadOnlyList<DropItem> drop, RewardSceneServices services) : base(services)
    {
        HeaderText = services.Texts.Localize(headerKey);
        DescriptionText = services.Texts.Localize(descriptionKey);
        SetupRewards(drop.ConvertToListItem());
    }

    public string HeaderText { get; }
    public string DescriptionText { get; }

    /// <summary>The new level. Null for a new rank: a trophy is then shown instead.</summary>
    public virtual int? Level => null;
}

public sealed class AnimatedLevelWindowModel(LevelUpWindowMessage request, RewardSceneServices services, IUISoundsSystem sounds)
    : BasePlayerLevelWindowModel("text_level_up", "text_lvlup_desc", request.Drop, services)
{
    public override int? Level => request.Level;

    /// <summary>
    /// Runs the base subscription first, which keeps IsOnTop current. The sound is tied to
    /// subscribing, so constructing a model makes no noise.
    /// </summary>
    public override void Subscribe()
    {
        base.Subscribe();
        sounds.PlayLevelUp();
    }
}

public sealed class AchievementRewardWindowModel(RankRewardWindowMessage request, RewardSceneServices services)
    : BasePlayerLevelWindowModel("text_congratulations", "text_new_rank_achieved", request.Drop, services);

/// <summary>
/// Plays the scene of a new level or rank. A dial falls onto the dimmed city and fills. The dial shows the new level, or a trophy for a rank.
/// </summary>
public sealed class AnimatedLevelWindow : RewardSceneWindow
{
    const float TextFadeSeconds = 0.5f, RestingDialScale = 0.48f;

    readonly LevelDial _dial = new();
    readonly Label _description = new("", Bars.Text(32)) { Position = new(0, 222) };
    readonly KeyLabel _reward = new("text_reward_uc", Bars.Text(30) with { Colour = Palette.Amber }) { Position = new(0, 156) };

    public AnimatedLevelWindow() : base(RewardSceneGrounds.Night(0.6f)) => Scenery.Add(_dial, _description, _reward);

    protected override float SecondsBetweenCells => 0.1f;

    public void Show(BasePlayerLevelWindowModel model)
    {
        Heading.Text = model.HeaderText;
        _description.Text = model.DescriptionText;
        _dial.Level = model.Level;
    }

    /// <summary>
    /// Puts the start values back first, because each assignment to Slides plays the scene again.
    /// The dial shrinks from 5 to 0.8 in 0.2 seconds and settles at 1 by 0.3. It fills from 0.5 to
    /// 0.8, the fireworks start at 0.7, and from 1 to 1.5 the dial and the heading travel to their
    /// places.
    /// </summary>
    protected override Sequence PlayIntro()
    {
        StartDecoration();
        _description.Opacity = 0;
        _reward.Opacity = 0;
        _dial.Position = Vector2.Zero;
        _dial.Opacity = 0;
        _dial.Scale = new(5);
        Heading.Position = new(0, -260);
        return Stage!.Tweens.Sequence()
            .Append(_dial.ScaleTo(0.8f, 0.2f))
            .Join(_dial.FadeTo(1, 0.2f))
            .Append(_dial.ScaleTo(1, 0.1f))
            .Insert(0.5f, _dial.FillUp(0.3f))
            .InsertCall(0.7f, StartFireworks)
            .Insert(1, _dial.MoveTo(EmblemPlace, 0.5f))
            .Join(_dial.ScaleTo(RestingDialScale, 0.5f))
            .Join(Heading.MoveTo(HeadingPlace, 0.5f))
            .Join(Heading.FadeTo(1, 0.5f));
    }

    /// <summary>
    /// Returns the length of its fades in seconds. PlayIntro has set both texts to opacity 0, so
    /// without this step they would stay invisible.
    /// </summary>
    protected override float AddEnding(Sequence ending)
    {
        ending.Insert(0, _description.FadeTo(1, TextFadeSeconds)).Join(_reward.FadeTo(1, TextFadeSeconds));
        return TextFadeSeconds;
    }

    sealed class LevelDial : View
    {
        const float Diameter = 340;

        readonly Spinner _glory = new(Lights.Glory) { Size = new(Diameter * 2.4f), Speed = 20, Tint = Palette.Amber };
        readonly Image _outline = Disc(Diameter + 24, Colour.White);
        readonly Image _fill = Disc(Diameter, Palette.Amber);
        readonly Label _number = new("", Bars.Text(150)) { Position = new(0, 28), Size = new(210, 166) };
        readonly KeyLabel _caption = new("text_hud_lvl", Bars.Text(42) with { Colour = Palette.SecondOnDark }) { Position = new(0, -82), Size = new(170, 52) };
        readonly Image _trophy = new(Assets.Picture("menu_ranking")) { Size = new(180) };
        readonly Sparks _flash = Celebration.Flash();

        public LevelDial()
        {
            _flash.Colours = [Palette.Amber, Colour.White];
            var face = new View { Surface = Backgrounds.Plate(Backgrounds.Pill), Size = new(Diameter - 64) };
            Add(_glory, _flash, _outline, Disc(Diameter, Palette.Shade), _fill, face, _number, _caption, _trophy);
        }

        public int? Level { get; set; }

        /// <summary>
        /// Prepares the dial at once and returns only the motion. PlayIntro calls this while it
        /// builds the sequence, so the old number and the empty ring are in place during the fall,
        /// not just from 0.5 seconds on. Needs Level to be set before.
        /// </summary>
        public Motion FillUp(float seconds)
        {
            _trophy.Active = Level is null;
            _number.Active = _caption.Active = Level is not null;
            Show(isReached: false);
            _fill.Fill = Fill.Ring(0);
            return Stage!.Tweens.To(() => 0f, part => _fill.Fill = Fill.Ring(part), 1, seconds).OnComplete(() =>
            {
                Show(isReached: true);
                _flash.Burst(60);
            });
        }

        static Image Disc(float diameter, Colour colour) => new(Marks.Word) { KeepsProportions = false, Size = new(diameter), Tint = colour };

        /// <summary>
        /// For level 12 this writes 11 in orange until the ring is full, then 12 in white. Without
        /// a level, Level - 1 is null too and the text is empty, but FillUp hides the number then.
        /// </summary>
        void Show(bool isReached)
        {
            _glory.Active = _outline.Active = isReached;
            _number.Text = $"{(isReached ? Level : Level - 1)}";
            _number.Style = _number.Style with { Colour = isReached ? Colour.White : GameConst.MainOrangeColor };
        }
    }
}

public sealed class AnimatedLevelViewModel : RewardSceneViewModel<BasePlayerLevelWindowModel, AnimatedLevelWindow>
{
    /// <summary>
    /// Fills the view before the base creates its binders, since one of them drives Play. A tap on
    /// the background claims, just as the claim button does.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return [.. base.CreateBinders(), new ButtonBinder(View.Background, Model.ButtonOk)];
    }
}

public static class LevelWindowsRegister
{
    /// <summary>
    /// The queue and the message service must be registered before this call, while a model is
    /// created only when its message arrives. A level serves as the uid of its window, so two
    /// messages for level 7 share uid 7; each rank message gets a new uid.
    /// </summary>
    public static void AddLevelWindows(this ServicesSystem services)
    {
        var queue = services.Get<IWindowQueueController>();
        var messages = services.Get<IMessageService>();
        messages.AddListener<LevelUpWindowMessage>(message => Show(services.New<AnimatedLevelWindowModel>(message), message.Level));
        messages.AddListener<RankRewardWindowMessage>(message => Show(services.New<AchievementRewardWindowModel>(message), queue.NewUid()));

        void Show(BasePlayerLevelWindowModel model, int uid) =>
            queue.Show<AnimatedLevelWindow, BasePlayerLevelWindowModel, AnimatedLevelViewModel>(model, WindowPlace.OverTop, uid);
    }
}
