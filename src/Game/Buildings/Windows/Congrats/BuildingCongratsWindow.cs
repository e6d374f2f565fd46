namespace Ostrevia.Game;

/// <summary>Celebrates a finished building.</summary>
public sealed class BuildingCongratsWindowModel : WindowModel, ISubscribing
{
    readonly Action _onOk;
    readonly IUISoundsSystem _sounds;
    bool _hasSounded;

    /// <param name="onOk">is called after the "OK" button has closed the window, but not after the cross</param>
    public BuildingCongratsWindowModel(Entity building, Action onOk, ILocalizationService texts, IUISoundsSystem sounds)
    {
        _onOk = onOk;
        _sounds = sounds;
        BuildingNameText = building.LocalizeName(texts);
        LevelText = building.LocalizeLevel(texts);
        BuildingIcon = building.GetPicture();
    }

    public string BuildingNameText { get; }
    public string LevelText { get; }
    public Picture? BuildingIcon { get; }

    /// <summary>Plays the fanfare once. It is not repeated when a window above this one closes.</summary>
    public void Subscribe()
    {
        if (!_hasSounded) _sounds.PlayLevelUp();
        _hasSounded = true;
    }

    public void Unsubscribe() { }

    public void OnOkButtonClick()
    {
        Close();
        _onOk();
    }
}

/// <summary>Shows the building large on a golden field with white rays, above its name.</summary>
public sealed class BuildingCongratsWindow : WindowView
{
    public readonly Image BuildingIcon = new() { Size = new(350) };
    public readonly Label BuildingNameText = new("", new(35, TextWeight.Black) { Align = TextAlign.Centre });
    public readonly Label LevelText = Labels.Heading(align: TextAlign.Centre);
    public readonly TextButton OkButton = Buttons.Blue(GameConst.BTN_OK);

    public BuildingCongratsWindow() : base(Frames.Popup("text_congratulations"))
    {
        Icon.ShowOrHide(Assets.Picture("thing_party"));
        LevelText.Tint = Palette.BlueInk;
        OkButton.MinSize = new(300, 72);
        var stage = new Box(BuildingIcon) { Surface = Cards.Back(Rarity.Epic), Height = 380 };
        var words = new Column(BuildingNameText, LevelText, Labels.Body("text_new_infra_building", TextAlign.Centre)) { Spacing = 4, Stretch = true };
        Body.Add(stage, words, new Box(OkButton));
    }
}

public sealed class BuildingCongratsWindowViewModel : ZCViewBinder<BuildingCongratsWindowModel, BuildingCongratsWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.BuildingIcon.ShowOrHide(Model.BuildingIcon);
        View.BuildingNameText.Text = Model.BuildingNameText;
        View.LevelText.ShowOrHide(Model.LevelText);
        return [new ButtonBinder(View.OkButton, new Receiver<Button>(_ => Model.OnOkButtonClick()))];
    }
}
