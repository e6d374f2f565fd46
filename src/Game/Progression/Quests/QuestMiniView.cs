/*
 * Builds one quest row from a model, a view and the binder between them. The model copies
 * completion and progress out of the quest into observable values, and the binders carry these to
 * the view. Title and portrait are set once, when the binders are created. A tap travels the other
 * way, through ClickAction, whose handler QuestMiniListModel sets up.
 */
namespace Ostrevia.Game;

/// <summary>
/// One row of the list of quests on the main screen. A tap shows where the quest can be done, or claims the reward of a completed quest.
/// </summary>
public sealed class QuestMiniModel
{
    public QuestMiniModel(IGameQuest quest, ILocalizationService texts)
    {
        Quest = quest;
        Title = texts.Localize(quest.QuestBehaviour.TitleLocalizationKey);
        Refresh();
    }

    public IGameQuest Quest { get; }
    public string Title { get; }

    // The progress of the first task.
    public ObservableString Progress { get; } = new("");
    public ObservableFloat ShareDone { get; } = new();

    public ObservableBool IsCompleted { get; } = new();
    public UIViewButtonReceiver ClickAction { get; } = new();

    /// <summary>
    /// The row does not listen to the quest itself. QuestMiniListModel.UpdateQuest has to call this
    /// after a change, or the row keeps showing old values.
    /// </summary>
    public void Refresh()
    {
        IsCompleted.Value = Quest.IsCompleted();
        // Completion is set before this check, so a quest without tasks still gets it, while its
        // progress text stays empty.
        if (Quest.Tasks is not [var task, ..]) return;
        // With 3 of 10 done, the text is "3/10".
        Progress.Value = $"{task.CurrentProgress.Grouped()}/{task.TargetProgress.Grouped()}";
        ShareDone.Value = task.GetShareDone();
    }
}

public sealed class QuestMiniView : Button
{
    static readonly Skin OpenSkin = new(Backgrounds.Paper(24), Backgrounds.HoveredRow(24));
    static readonly Skin CompletedSkin = new(Backgrounds.DonePaper(24));

    public readonly Label Progress = new("", new(20, TextWeight.Black) { Wraps = false });
    public readonly RunwayBar Bar = new() { Height = 20, Grow = 1 };
    public readonly UIAnimationShine Animation;

    readonly Image _character = new() { KeepsProportions = false, Size = new(68) };
    readonly Label _title = new("", new(21) { Wraps = false }) { Narrows = true };
    readonly Image _gift = new(Assets.Picture("IconsClean/Ico_Logo_Present")) { Size = new(34), Tint = new("258E00") };

    /// <summary>
    /// The badge lies over the character inside the button, so it lets taps through to the row.
    /// </summary>
    readonly Box _redirect = new(new Image(Assets.Picture("IconsClean/Ico_Redirect")) { Size = new(20) })
    {
        Surface = Marks.BlueBadge, Size = new(30), At = Corner.BottomRight, Position = new(6, -4), TakesTaps = false,
    };

    public QuestMiniView()
    {
        Size = new(348, 84);
        Padding = new(8, 8, 14, 8);
        Stretch = true;
        _character.Add(_redirect);
        var texts = new Column(_title, new Row(Bar, Progress, _gift) { Spacing = 10 }) { Spacing = 3, Grow = 1, Stretch = true };
        Add(new Row(_character, texts) { Spacing = 12 });
        Animation = new(this);
    }

    /// <summary>
    /// Sets skin and both icons for either value, so a view that showed a completed quest can be
    /// used for an open one.
    /// </summary>
    public bool IsCompleted
    {
        set
        {
            Skin = value ? CompletedSkin : OpenSkin;
            _gift.Active = value;
            _redirect.Active = !value;
        }
    }

    /// <summary>
    /// Without a portrait the picture is set to null, which clears the one from an earlier row.
    /// </summary>
    public void Show(QuestMiniModel row)
    {
        _title.Text = row.Title;
        _character.Picture = row.Quest.QuestBehaviour.CharacterId.GetPortrait() is { } portrait ? Scenery.Of(portrait, SkyColour.Blue) : null;
    }
}

public sealed class QuestMiniViewModel : ZCViewBinder<QuestMiniModel, QuestMiniView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return
        [
            new ValueBinder<bool>(Model.IsCompleted, isCompleted => View.IsCompleted = isCompleted),
            new StringBinder(Model.Progress, View.Progress),
            new SliderBinder(Model.ShareDone, View.Bar),
            new ButtonBinder(View, Model.ClickAction),
        ];
    }
}

public static class CharacterPortraits
{
    /// <summary>
    /// The enum's number is part of the picture name: value 7 loads "c7_full_512". Renumbering
    /// CharacterId would therefore change the portraits.
    /// </summary>
    public static Picture? GetPortrait(this CharacterId character) => character is CharacterId.None ? null : Assets.Picture($"c{(int)character}_full_512");
}
