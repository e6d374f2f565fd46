/*
 * Builds the card of one quest and ties its data to the controls that draw it. QuestModel fixes
 * title, description and completion when it is made, and updates score, progress and rewards
 * between Subscribe and Unsubscribe. QuestViewModel has QuestView.Show write the fixed parts once,
 * then hands over the binders of BindersOf for the changing ones. The action of the button is left
 * to whoever makes the card.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The card of a quest. When the quest is complete, the window creates its card anew.</summary>
public sealed class QuestModel : ISubscribing
{
    readonly ILocalizationService _texts;

    public QuestModel(IGameQuest quest, Func<Entity, RewardPreview> makeRewards, ILocalizationService texts, IIndicatorUISystem indicators)
    {
        _texts = texts;
        Quest = quest;
        // Read once, so that this flag, the button and the look of the card agree for as long as
        // the card lives.
        IsCompleted = quest.IsCompleted();
        Title = texts.Localize(quest.QuestBehaviour.TitleLocalizationKey);
        Description = texts.TryLocalize(quest.QuestBehaviour.DescriptionLocalizationKey, out string? description) ? description : "";
        Rewards = makeRewards(quest.Entity);
        // Both settings must stand before Subscribe, where RewardPreview first fills its elements
        // and reads them. A reward of one piece then shows no count.
        Rewards.CountsOne = false;
        Rewards.HasInfoSigns = false;
        QuestsIndicator = indicators.GetModel(IndicatorID.ForQuest(quest.Entity));
        Button.SetupClaim(IsCompleted, GameConst.BTN_SHOW_ME, texts);
    }

    public IGameQuest Quest { get; }

    /// <summary>Whether the quest was complete when this card was made.</summary>
    public bool IsCompleted { get; }

    public string Title { get; }
    public string Description { get; }

    // The card shows only the first task of the quest.
    public Entity? Item => Quest.Tasks is [var task, ..] ? task.Item : null;
    public ObservableString Score { get; } = new();
    public ObservableFloat Progress { get; } = new();

    public RewardPreview Rewards { get; }
    public UiViewIconTextButtonModel Button { get; } = new();
    public AnnoyingBool CardAnimation { get; } = new();
    public IndicatorModel QuestsIndicator { get; }

    public void Subscribe()
    {
        Quest.OnProgressChanged += ShowProgress;
        // The event only reports later changes, so the first score is written here.
        ShowProgress(Quest);
        Rewards.Subscribe();
    }

    public void Unsubscribe()
    {
        Quest.OnProgressChanged -= ShowProgress;
        Rewards.Unsubscribe();
    }

    void ShowProgress(IGameQuest quest)
    {
        // Without a task there is nothing to measure, and Score and Progress keep their last
        // values.
        if (quest.Tasks is not [var task, ..]) return;
        Score.Value = $"{_texts.LocalizeCount(task.CurrentProgress)} / {_texts.LocalizeCount(task.TargetProgress)}";
        Progress.Value = task.GetShareDone();
    }
}

public class QuestView : RewardTicket
{
    public const float CardWidth = 460;

    public readonly Label Title = new("", new(30, TextWeight.Black) { Wraps = false }) { Narrows = true };
    public readonly Label Description = new("", new(22, TextWeight.Bold) { Colour = Palette.SecondInk }) { Height = 92, AlignY = 1 };
    public readonly ProgressBar Progress = new();
    public readonly IndicatorView QuestsIndicator = new() { Position = new(-10) };

    public QuestView() : this(new(CardWidth, 670), pictureHeight: 210) { }

    protected QuestView(Vector2 size, float pictureHeight, string rewardKey = GameConst.KEY_REWARD) : base(size, pictureHeight, rewardKey)
    {
        Face.Add(Title, Description, Progress);
        Add(QuestsIndicator);
    }

    public void Show(QuestModel card)
    {
        Title.Text = card.Title;
        Description.Text = card.Description;
        Look = card.IsCompleted ? TicketState.Done : TicketState.Normal;
        Picture.Picture = PictureOf(card.Item, card.Quest.QuestBehaviour.CharacterId);
    }

    /// <summary>Lists the binders for everything that can change while the card is shown.</summary>
    public IReadOnlyList<IZCBinder> BindersOf(QuestModel card) =>
    [
        new StringBinder(card.Score, Progress.Text),
        new SliderBinder(card.Progress, Progress),
        Rewards.BinderOf(card.Rewards.Elements),
        new UiViewButtonBinder().Setup(card.Button, MainButton),
        new AnimatedWhileBinder(card.CardAnimation, CardAnimation),
        new IndicatorViewBinder(card.QuestsIndicator, QuestsIndicator),
    ];

    /// <summary>
    /// Tries the pictures in order: the poster of an item with the flight tag, the big sprite of a
    /// building or the picture of another item, then the portrait of the character. A flight
    /// without a poster falls through to the later steps, and null comes back when nothing was
    /// found. The poster gets no sky colour.
    /// </summary>
    static Picture? PictureOf(Entity? item, CharacterId character)
    {
        if (item.HasTag(GameConst.FLIGHT_TAG_ID) && Assets.Picture(item.GetBigSpriteResourceName()) is { } poster) return Scenery.Of(poster);
        var thing = item?.IsBuilding() is true ? Assets.Picture(item.GetBigSpriteResourceName()) : item?.GetPicture();
        return (thing ?? character.GetPortrait()) is { } shown ? Scenery.Of(shown, SkyOf(character)) : null;
    }

    /// <summary>
    /// A character without a line of its own gets blue, while None has a colour of its own, violet.
    /// </summary>
    static SkyColour SkyOf(CharacterId character) => character switch
    {
        CharacterId.Stewardess => SkyColour.Rose,
        CharacterId.Logist => SkyColour.Teal,
        CharacterId.None => SkyColour.Violet,
        _ => SkyColour.Blue,
    };
}

public sealed class QuestViewModel : ZCViewBinder<QuestModel, QuestView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return View.BindersOf(Model);
    }
}
