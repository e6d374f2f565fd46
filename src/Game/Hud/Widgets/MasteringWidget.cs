/*
 * Follows one battle pass, chosen by its id, and shows its token count and whether it has new
 * rewards. Subscribe looks the pass up, and each change of the passes looks it up again.
 * SetBattlePass moves the two observers to the result, and they call Refresh, which alone writes
 * the values that the binders hand to the view. Unsubscribe drops the pass, which also hides the
 * widget.
 */
namespace Ostrevia.Game;

/// <summary>Shows how many stars the player has in a mastery pass. The widget is visible only while the pass exists.</summary>
public sealed class MasteringWidgetModel : BaseWidgetModel, ISubscribing
{
    readonly int _passId;
    readonly IBattlePassService _passes;
    /// <summary>
    /// Both observers are kept in fields, because the instances that were added to a pass must be
    /// the ones removed from it.
    /// </summary>
    readonly IntZCObserver _onTokens;
    readonly BoolZCObserver _onRewards;
    IBattlePass? _pass;

    public MasteringWidgetModel(int passId, IMessageService messages, IBattlePassService passes) : base(isVisible: false)
    {
        _passId = passId;
        _passes = passes;
        _onTokens = new(_ => Refresh());
        _onRewards = new(_ => Refresh());
        Button.Setup(() => messages.SendMessage(new OpenBattlePassWindowMessage(passId)));
    }

    public ObservableString Mastering { get; } = new();
    public ObservableBool HasNewRewards { get; } = new();
    public UIViewButtonReceiver Button { get; } = new();

    /// <summary>Whether the player may see this widget: his level is high enough, and no lesson hides the widget.</summary>
    public bool IsAllowed
    {
        get;
        // The initial value goes straight to the backing field, so Refresh does not run for it.
        set
        {
            field = value;
            Refresh();
        }
    } = true;

    public void Subscribe()
    {
        _passes.OnBattlePassesChange += OnBattlePassChange;
        OnBattlePassChange();
    }

    public void Unsubscribe()
    {
        _passes.OnBattlePassesChange -= OnBattlePassChange;
        SetBattlePass(null);
    }

    void OnBattlePassChange() => SetBattlePass(_passes.GetBattlePass(_passId));

    /// <summary>
    /// Detaches from the old pass before attaching to the new one, so a lookup that returns the
    /// same pass again leaves each observer registered once. Null only detaches.
    /// </summary>
    void SetBattlePass(IBattlePass? pass)
    {
        _pass?.ViewTokenCount.RemoveObserver(_onTokens);
        _pass?.HaveNewRewards.RemoveObserver(_onRewards);
        _pass = pass;
        _pass?.ViewTokenCount.AddObserver(_onTokens);
        _pass?.HaveNewRewards.AddObserver(_onRewards);
        Refresh();
    }

    void Refresh()
    {
        Visibility.Value = IsAllowed && _pass is not null;
        // Without a pass the text and the mark keep their last values, which do not show because
        // the widget was hidden just above.
        if (_pass is null) return;
        Mastering.Value = $"{_pass.ViewTokenCount.Value}";
        HasNewRewards.Value = _pass.HaveNewRewards.Value;
    }
}

public sealed class MasteringWidgetView : BaseWidgetView
{
    public readonly Label Mastering = new("", HudLook.Text(22));
    public readonly Image Star = HudLook.Icon("hud_star", 28);
    public readonly Button Button;

    readonly Badge _mark = new() { Position = new(-6, -6) };

    public MasteringWidgetView(string icon)
    {
        Button = Add(HudLook.Pill(HudLook.Icon(icon, 38), Mastering, Star));
        Button.Add(_mark);
    }

    public void ShowNewRewards(bool hasNew)
    {
        Button.Surface = hasNew ? Backgrounds.Green(Backgrounds.Pill) : Backgrounds.Plate(Backgrounds.Pill);
        _mark.Text = hasNew ? "" : null;
    }
}

public sealed class MasteringWidgetViewModel : ZCViewBinder<MasteringWidgetModel, MasteringWidgetView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.Visibility, View),
        new StringBinder(Model.Mastering, View.Mastering),
        new ValueBinder<bool>(Model.HasNewRewards, View.ShowNewRewards),
        new ButtonBinder(View.Button, Model.Button),
    ];
}
