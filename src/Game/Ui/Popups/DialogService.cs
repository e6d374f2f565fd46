namespace Ostrevia.Game;

/// <summary>Lets the people of the game speak to the player.</summary>
public interface IDialogService
{
    /// <summary>Shows a dialog. A tap does what the content says, and the dialog stays until it is hidden.</summary>
    IWindowViewData ShowDialog(DialogService.Content content);

    void Hide(IWindowViewData? dialog);

    /// <summary>
    /// Shows a reminder to a player who has tapped at the wrong place. The reminder disappears after a moment. If the same character is already
    /// speaking on the screen, the reminder replaces the character's words until it disappears.
    /// </summary>
    void ShowMissClickDialog(DialogService.Content content);

    void HideMissClickDialog();
}

public sealed class DialogService(Stage stage, IWindowQueueController queue, ILocalizationService texts, IPlayerControl playerControl)
    : IDialogService
{
    const float MissClickSeconds = 1.2f;

    Action? _endReminder;

    public enum DialogCharacterPosition { Left, Right }

    public enum DialogType
    {
        /// <summary>The player may do other things while the dialog is shown.</summary>
        Message,

        /// <summary>A tap anywhere continues the dialog. The city is dark.</summary>
        MessageOverlayAndUnderline,

        /// <summary>A tap anywhere continues the dialog. The city stays bright.</summary>
        MessageOverlayAndUnderlineWithoutBlackBackground,

        MessageUnderline,
    }

    public sealed record Content
    {
        /// <summary>Called before the dialog closes, whoever closes it.</summary>
        public Action? OnDialogClose { get; init; }

        public Action? OnOverlayClick { get; init; }

        /// <summary>Called when the player taps the speaker or the text.</summary>
        public Action? OnDialogClick { get; init; }

        /// <summary>
        /// Called at each press on the map, again when the press becomes a long one, and when the player presses the back key. Nothing in the
        /// game sets this action at present.
        /// </summary>
        public Action? OnPointerClick { get; init; }

        public CharacterId Character { get; init; } = CharacterId.Administrator;
        public DialogCharacterPosition Position { get; init; }

        /// <summary>Whether the dialog stands at the top of the screen, because it speaks of something at the bottom.</summary>
        public bool IsAtTop { get; init; }

        public string MessageLocalizationKey { get; init; } = "";
        public DialogType Type { get; init; }
        public string UnderlineMessageLocalizationKey { get; init; } = "";
        public float AnimationDuration { get; init; } = 0.2f;
        public int SortingOrder { get; init; } = LayerOrder.Dialog;
    }

    public IWindowViewData ShowDialog(Content content)
    {
        var dialog = new WindowViewData<DialogView, DialogModel, DialogViewModel>(new DialogModel(content, texts, playerControl), queue.NewUid());
        queue.ShowWindowOverTop(dialog);
        return dialog;
    }

    public void Hide(IWindowViewData? dialog) => dialog?.GetModel().Close();

    public void ShowMissClickDialog(Content content)
    {
        if (_endReminder is not null) return;
        var end = Remind(content);
        var delay = stage.Tweens.Call(MissClickSeconds, HideMissClickDialog);
        _endReminder = () =>
        {
            delay.Kill();
            end();
        };
    }

    public void HideMissClickDialog()
    {
        var end = _endReminder;
        _endReminder = null;
        end?.Invoke();
    }

    /// <returns>an action that ends the reminder</returns>
    Action Remind(Content content)
    {
        if (queue.GetWindowModel<DialogModel>(open => open.Content.Character == content.Character) is not { } speaker)
        {
            var dialog = ShowDialog(content);
            return () => Hide(dialog);
        }

        string? own = speaker.Message.Value;
        speaker.Message.Value = texts.Localize(content.MessageLocalizationKey);
        return () => speaker.Message.Value = own;
    }
}

public sealed class DialogModel : WindowModel, ISubscribing
{
    readonly IPlayerControl _playerControl;

    public DialogModel(DialogService.Content content, ILocalizationService texts, IPlayerControl playerControl)
    {
        Content = content;
        _playerControl = playerControl;
        Message.Value = texts.Localize(content.MessageLocalizationKey);
        UnderlineMessage = content.Type is DialogService.DialogType.Message ? "" : texts.Localize(content.UnderlineMessageLocalizationKey);
        Name = content.Character is CharacterId.Administrator ? texts.Localize("text_name_orlena") : "";
        Character = Assets.Picture($"c{(int)content.Character}_full_512");
        OverlayButtonReceiver.Setup(() => content.OnOverlayClick?.Invoke());
        DialogButtonReceiver.Setup(() => content.OnDialogClick?.Invoke());
    }

    public DialogService.Content Content { get; }
    public ObservableString Message { get; } = new();
    public string UnderlineMessage { get; }
    public string Name { get; }
    public Picture? Character { get; }
    public UIViewButtonReceiver OverlayButtonReceiver { get; } = new();
    public UIViewButtonReceiver DialogButtonReceiver { get; } = new();

    public override void CloseWindow()
    {
        Content.OnDialogClose?.Invoke();
        base.CloseWindow();
    }

    public void Subscribe()
    {
        _playerControl.LongTapped += OnPointerClick;
        _playerControl.DragStarted += OnPointerClick;
        _playerControl.OnCancel += OnPointerClick;
    }

    public void Unsubscribe()
    {
        _playerControl.LongTapped -= OnPointerClick;
        _playerControl.DragStarted -= OnPointerClick;
        _playerControl.OnCancel -= OnPointerClick;
    }

    void OnPointerClick() => Content.OnPointerClick?.Invoke();
}

/// <summary>Shows the speaker at the window of an aircraft, and the words in a speech bubble beside it.</summary>
public sealed class DialogView : WindowView
{
    const float Margin = 78, Foot = 69, Head = 16, PortholeWidth = 286, PaperHeight = 212, PointerAt = 95;
    static readonly TextStyle SpeechStyle = new(30);

    public readonly Button Overlay = new() { Inset = 0, PressedScale = 1, HasSound = false };
    public readonly View Dusk = Frames.Dusk();
    public readonly Button Character = new() { Size = new(PortholeWidth, 372) };
    public readonly Button Paper = new() { Size = new(1200, PaperHeight), PressedScale = 1 };
    public readonly Label Message = new("", SpeechStyle) { AlignY = 1 };
    public readonly Label UnderlineMessage = Labels.Second();

    readonly Label _name = new("", new(28, TextWeight.Black) { Colour = Palette.InkOnAmber, Wraps = false });
    readonly Box _tag;
    readonly Row _underline;
    Picture? _person;

    public DialogView() : base(Frames.Bare())
    {
        _tag = new Box(_name)
        {
            Surface = Backgrounds.Amber(),
            At = Corner.TopLeft,
            Pivot = Corner.Left,
            Position = new(46, 0),
            Height = 54,
            Padding = new(44, 0),
            MinSize = new(188, 54),
        };
        _underline = new Row(UnderlineMessage, new Image(Assets.Picture("symbol_continue")) { Size = new(26), Tint = new("FFB31F") })
        {
            At = Corner.BottomRight,
            Position = new(-40, 20),
            Spacing = 14,
        };
        Paper.Add(Message, _tag, _underline);
        Body.Add(Dusk, Overlay, Paper, Character);
    }

    public override bool HasOwnOrder => true;

    public void Show(DialogModel model)
    {
        var content = model.Content;
        Order = content.SortingOrder;
        Animation.Duration = content.AnimationDuration;
        Dusk.Active = content.Type is DialogService.DialogType.MessageOverlayAndUnderline;
        Overlay.Active = content.Type is DialogService.DialogType.MessageOverlayAndUnderline
            or DialogService.DialogType.MessageOverlayAndUnderlineWithoutBlackBackground;
        UnderlineMessage.Text = model.UnderlineMessage;
        _underline.Active = model.UnderlineMessage != "";
        Message.Inset = new(48, 44, 48, _underline.Active ? 62 : 28);
        _name.Text = model.Name;
        _tag.Active = model.Name != "";
        if (model.Character != _person) Character.Surface = model.Character is null ? null : new Porthole(model.Character);
        _person = model.Character;
        StandAt(content.Position is DialogService.DialogCharacterPosition.Left ? 1 : -1, content.IsAtTop);
    }

    /// <param name="way">the side of the speaker: 1 puts him at the left, so that he speaks to the right; -1 puts him at the right</param>
    void StandAt(int way, bool isAtTop)
    {
        var corner = (way > 0 ? Corner.BottomLeft : Corner.BottomRight) with { Y = isAtTop ? 1 : 0 };
        Character.At = corner;
        Paper.At = corner;
        Character.Position = new(way * Margin, isAtTop ? -Head : Foot);
        Paper.Position = new(way * (Margin + PortholeWidth + 26), isAtTop ? -Head - 96 : Foot + 18);
        Paper.Surface = Bubbles.Speech(way > 0 ? Side.Left : Side.Right, PointerAt);
    }
}

public sealed class DialogViewModel : ZCViewBinder<DialogModel, DialogView>
{
    public override void Bind()
    {
        View.Show(Model);
        base.Bind();
    }

    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new StringBinder(Model.Message, View.Message),
        new ButtonBinder(View.Overlay, Model.OverlayButtonReceiver),
        new ButtonBinder(View.Character, Model.DialogButtonReceiver),
        new ButtonBinder(View.Paper, Model.DialogButtonReceiver),
    ];
}

public static class DialogServiceRegister
{
    public static void AddDialogService(this ServicesSystem services) => services.Add<IDialogService, DialogService>();
}
