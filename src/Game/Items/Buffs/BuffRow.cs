/*
 * Turns a running boost into a row with its picture, texts, effect lines and remaining time.
 * BuffModel reads the boost once, in its constructor, and prepares the texts there. BuffView shows
 * the fixed parts through Show, while binders run the countdown and create a BuffEffectView for
 * each effect. A boost whose end or effects change therefore needs a new BuffModel.
 */
namespace Ostrevia.Game;

/// <summary>One effect of a boost: its look, its translated name, and its value as text, such as "+20%".</summary>
public sealed record BuffEffectModel(EffectData Effect, string Name, string EffectValue);

/// <summary>A running boost in a list.</summary>
public sealed class BuffModel
{
    public BuffModel(IBuff buff, ITimeService timeService, ILocalizationService texts)
    {
        Entity = buff.Entity;
        Caption = Entity.LocalizeName(texts);
        Description = Entity.LocalizeDescription(texts);
        Timer = new(timeService, texts);
        // A boost that never ends gives the timer 0, but HasTimer is then false and the view hides
        // the whole time column.
        Timer.Setup(buff.EndTime ?? 0);
        HasTimer = buff.EndTime is not null;
        // Effects without a look in BuffHelper get no line. Format turns 0.2 into "+20%" for
        // commerce profit and into "−20%" for kerosene time. For the production boost of citizens
        // the value is what remains, so 0.8 also gives "−20%".
        foreach (var (type, value) in buff.GetEffects())
            if (BuffHelper.GetData(type) is { } effect) Effects.Add(new(effect, texts.Localize(effect.Name), effect.Format(value)));
    }

    public Entity Entity { get; }
    public string Caption { get; }
    public string Description { get; }
    public bool HasTimer { get; }

    /// <summary>The colour of the last effect.</summary>
    public Colour Color => Effects.CollectionElements is [.., var last] ? last.Effect.Color : Palette.Deep;

    public Countdown Timer { get; }
    public ObservableCollection<BuffEffectModel> Effects { get; } = new();
}

/// <summary>Shows the picture and the name of an effect, and its value on a plate in its colour.</summary>
public sealed class BuffEffectView : Row
{
    readonly Image _icon = new() { Size = new(44) };
    readonly Image _pill = new(Marks.Word) { Inset = 0, KeepsProportions = false };
    readonly Label _value = new("", Bars.Text(24));
    readonly Label _name = new("", new(22, TextWeight.Black) { Wraps = false }) { Grow = 1 };

    public BuffEffectView()
    {
        Spacing = 10;
        Add(_icon, new Box(_pill, _value) { Size = new(100, 36) }, _name);
    }

    /// <summary>
    /// The views come from a pool, so whatever differs between two effects has to be set here.
    /// </summary>
    public void Show(BuffEffectModel line)
    {
        _icon.Picture = Assets.Picture(line.Effect.Icon);
        _pill.Tint = line.Effect.Color;
        _name.Text = line.Name;
        _value.Text = line.EffectValue;
    }
}

public sealed class BuffEffectViewModel : ZCViewBinder<BuffEffectModel, BuffEffectView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // The model is a record whose values do not change, so showing it once is enough and no
        // binder is needed.
        View.Show(Model);
        return [];
    }
}

public sealed class BuffView : Row
{
    public readonly Label Timer = Labels.Value();
    public readonly PoolViewProvider<BuffEffectView> Effects;

    readonly Image _icon = new() { Size = new(92) };
    readonly Image _disc = new(Marks.Word) { Inset = 0, KeepsProportions = false };
    readonly Label _caption = Labels.Heading();
    readonly Label _description = Labels.Second();
    readonly Column _timeLeft;

    public BuffView()
    {
        Surface = Backgrounds.Row();
        Padding = new(20, 14);
        Spacing = 20;
        var effects = new Column { Stretch = true };
        Effects = new(effects, () => new BuffEffectView());
        _timeLeft = new(Labels.Small("text_buff_time_left"), Timer) { Surface = Backgrounds.Well(), Width = 190, Padding = 12, Spacing = 2 };
        Add(new Box(_disc, _icon) { Size = new(120) }, new Column(_caption, _description, effects) { Spacing = 4, Grow = 1, Stretch = true }, _timeLeft);
    }

    public void Show(BuffModel buff)
    {
        _icon.Picture = buff.Entity.GetPicture();
        // The colour is read from the effect lines, which the model's constructor has already
        // filled. Without lines it is Palette.Deep.
        _disc.Tint = buff.Color.Fade(0.25f);
        _caption.Text = buff.Caption;
        _description.Text = buff.Description;
        _timeLeft.Active = buff.HasTimer;
    }
}

public sealed class BuffViewModel : ZCViewBinder<BuffModel, BuffView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // Only the parts that stay fixed for this model are set here. The countdown and the effect
        // lines are left to the binders below.
        View.Show(Model);
        return
        [
            new CountdownBinder().Setup(Model.Timer, View.Timer),
            new ViewBinder<BuffEffectModel, BuffEffectView, BuffEffectViewModel>(Model.Effects, View.Effects),
        ];
    }
}
