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

    public void Refresh()
    {
        IsCompleted.Value = Quest.IsCompleted();
        if (Quest.Tasks is not [var task, ..]) return;
        Progress.Value = $"{task.CurrentProgress.Grouped()}/{task.TargetProgress.Grouped()}";
        ShareDone.Value = task.GetShareDone();
    }
}

public sealed class QuestMiniView : Button
{
    static readonly Skin OpenSkin = new(Backgrounds.Paper(24), Backgrounds.HoveredRow(24));
    static readonly Skin CompletedSkin = new(Backgrounds.Green());
    static readonly TextStyle OpenStyle = new(21) { Wraps = false };
    static readonly TextStyle CompletedStyle = OpenStyle with { Colour = Colour.White, Shadow = new("2A6400") };

    public readonly Label Progress = new("", new(20, TextWeight.Black) { Wraps = false });
    public readonly RunwayBar Bar = new() { Height = 20, Grow = 1 };
    public readonly UIAnimationShine Animation;

    readonly Image _character = new() { KeepsProportions = false, Size = new(68) };
    readonly Label _title = new("", OpenStyle) { Narrows = true };
    readonly Label _collect = new KeyLabel("text_quest_collect_reward", CompletedStyle with { Size = 19 }) { Narrows = true };
    readonly Box _redirect = Sign(Marks.BlueBadge, "IconsClean/Ico_Redirect", 30);
    readonly Box _gift = Sign(Marks.Word, "IconsClean/Ico_Present", 40);
    readonly Row _progress;

    public QuestMiniView()
    {
        Size = new(348, 84);
        Padding = new(8, 8, 14, 8);
        Stretch = true;
        _redirect.At = _gift.At = Corner.BottomRight;
        _redirect.Position = new(6, -4);
        _gift.Position = new(10, -6);
        _character.Add(_redirect, _gift);
        _progress = new Row(Bar, Progress) { Spacing = 10 };
        var texts = new Column(_title, _progress, _collect) { Spacing = 3, Grow = 1, Stretch = true };
        Add(new Row(_character, texts) { Spacing = 12 });
        Animation = new(this);
    }

    public bool IsCompleted
    {
        set
        {
            Skin = value ? CompletedSkin : OpenSkin;
            _title.Style = value ? CompletedStyle : OpenStyle;
            _collect.Active = value;
            _gift.Active = value;
            _progress.Active = !value;
            _redirect.Active = !value;
        }
    }

    public void Show(QuestMiniModel row)
    {
        _title.Text = row.Title;
        _character.Picture = row.Quest.QuestBehaviour.CharacterId.GetPortrait() is { } portrait ? Scenery.Of(portrait, SkyColour.Blue) : null;
    }

    static Box Sign(Picture surface, string icon, float size) =>
        new(new Image(Assets.Picture(icon)) { Size = new(MathF.Round(size * 0.66f)) }) { Surface = surface, Size = new(size), TakesTaps = false };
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
    public static Picture? GetPortrait(this CharacterId character) => character is CharacterId.None ? null : Assets.Picture($"c{(int)character}_full_512");
}
