namespace Ostrevia.Game;

/// <summary>Chooses the language for the next start. The texts on the screen stay as they are.</summary>
public sealed class LanguageChooserModel(
    ILocalizationService texts, IResourceSystem resources, SettingsStore settings, IMessageService messages, Stage stage)
{
    public ObservableValue<Locale> Chosen { get; } = new(texts.ChosenLanguage);

    public void OnChangeLanguage(Locale locale)
    {
        if (locale == Chosen.Value) return;
        Chosen.Value = locale;
        texts.ChangeLanguage(locale);
        Explain(locale).Forget();
    }

    public string NameOf(Locale locale) => texts.Localize(locale.LocalizeKey);

    /// <summary>
    /// Tells the player that the language changes at the next start. The message is in the new language, since he may not be able to read the
    /// old one.
    /// </summary>
    async Task Explain(Locale locale)
    {
        var next = new LocalizationService2(locale, settings);
        await new LocalizationLoader(resources, next).Load();
        messages.SendMessage(new TwoButtonsAttentionPopupMessage(
            next.Localize("text_warning_language_change"),
            new(next.Localize(GameConst.BTN_OK)),
            new(next.Localize("btn_exit"), stage.AskToQuit),
            "change_language",
            "menu_settings") { Title = next.Localize("text_language") });
    }
}

/// <summary>A button with the chosen language. It opens a list of all languages, each written in its own language.</summary>
public sealed class LanguageChooser : Row
{
    public readonly TextButton ActiveLanguage = Buttons.Blue(height: 64);
    public readonly DropDown List;
    public readonly Dictionary<Locale, TextButton> Languages = Locale.All.ToDictionary(locale => locale, locale => Buttons.White(locale.LocalizeKey, 60));

    public LanguageChooser()
    {
        Spacing = 20;
        Padding = new(22, 0, 0, 0);
        var all = new Grid([.. Languages.Values])
        {
            Columns = 3,
            CellSize = new(260, 60),
            Spacing = new(10),
            Padding = 20,
            Surface = Backgrounds.Plate(),
            Solid = true,
        };
        ActiveLanguage.MinSize = new(300, 64);
        List = new(ActiveLanguage, all);
        List.OpenChanged += ShowArrow;
        ShowArrow(isOpen: false);
        var caption = Labels.Body("text_language");
        caption.Grow = 1;
        Add(caption, List);
    }

    void ShowArrow(bool isOpen) => ActiveLanguage.RightIcon = Assets.Picture(isOpen ? "symbol_caret_up" : "symbol_caret_down");
}

public sealed class LanguageChooserViewModel : ZCViewBinder<LanguageChooserModel, LanguageChooser>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ValueBinder<Locale>(Model.Chosen, ShowChosen),
        .. View.Languages.Select(language => new ButtonBinder(language.Value, new Receiver<Button>(_ => Choose(language.Key)))),
    ];

    void Choose(Locale locale)
    {
        View.List.IsOpen = false;
        Model.OnChangeLanguage(locale);
    }

    void ShowChosen(Locale chosen)
    {
        View.ActiveLanguage.Text = Model.NameOf(chosen);
        foreach (var (locale, button) in View.Languages) button.Colour = locale == chosen ? ButtonColour.Blue : ButtonColour.White;
    }
}
