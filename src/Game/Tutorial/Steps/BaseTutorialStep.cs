using System.Numerics;
using static Ostrevia.Game.DialogService;

namespace Ostrevia.Game;

/// <summary>
/// The base of all steps. The arrow, the dialog, the delayed calls and the subscriptions of a step end together with it. A step waits for the
/// player as long as he likes, but not for the game: when nothing happens, it does its work again, and after another wait it is skipped.
/// </summary>
public abstract class BaseTutorialStep(ServiceContainer service, string stepName)
{
    protected const float DO_UPDATE_DELAY_TIME = 0.5f;

    /// <summary>How long a step waits for the game, in seconds.</summary>
    const float Patience = 45;

    Action? _cleanUp;
    IWindowViewData? _dialog;
    bool _dialogEndsStep;
    bool _hasArrow, _endsOnMissClick;
    bool _hasRetried;
    float _wait;
    float _waitedForGame;

    public string StepName => stepName;
    public bool IsFinish { get; private set; }

    /// <summary>Whether the tutorial goes on. False ends the whole tutorial.</summary>
    public bool CanContinueTutorial { get; protected set; } = true;

    /// <summary>Whether the step before this one has to run again, because this one could not do its work.</summary>
    public bool GoesBack { get; private set; }

    protected ServiceContainer Service => service;
    protected virtual bool WaitsForPlayer => _hasArrow || _dialogEndsStep;
    protected bool IsTalking => _dialog is not null;

    /// <summary>Whether the step can do anything in this city. If not, it is skipped.</summary>
    protected virtual bool IsPossible => true;

    /// <summary>Whether the guide speaks at the top of the screen, because a dialog at the bottom would cover what the step is about.</summary>
    protected virtual bool TalksAtTop => false;

    public void Begin()
    {
        IsFinish = false;
        GoesBack = false;
        _wait = 0;
        _waitedForGame = 0;
        _endsOnMissClick = false;
        if (IsPossible) Exec();
        else Finish();
    }

    public void Update(float seconds)
    {
        if (IsFinish) return;
        _waitedForGame = WaitsForPlayer ? 0 : _waitedForGame + seconds;
        if (_waitedForGame > Patience) LosePatience();

        _wait -= seconds;
        if (_wait > 0 || IsFinish) return;
        _wait = DO_UPDATE_DELAY_TIME;
        DoUpdate();
    }

    public void Finish()
    {
        if (IsFinish) return;
        IsFinish = true;
        ArrowHide();
        HideDialog();
        _cleanUp.CallEach();
        _cleanUp = null;
        Log.Info($"Finish {GetType().Name}");
    }

    protected virtual void Exec() { }

    /// <summary>Called in the first frame of the step, and then twice a second.</summary>
    protected virtual void DoUpdate() { }

    /// <summary>Called when the player has tapped the place at which the arrow points.</summary>
    protected virtual void Click() => Finish();

    /// <summary>Called when the game has not done what the step is waiting for.</summary>
    protected virtual void Retry() { }

    protected void GoBack()
    {
        GoesBack = true;
        Finish();
    }

    /// <summary>Adds something that happens when the step ends, in whatever way.</summary>
    protected void OnFinish(Action cleanUp) => _cleanUp += cleanUp;

    protected void After(float seconds, Action call)
    {
        var delay = service.Stage.Tweens.Call(seconds, call);
        OnFinish(() => delay.Kill());
    }

    /// <summary>Shows a dialog. A tap on it ends the step.</summary>
    protected void SayAndFinish(string key, DialogCharacterPosition position = DialogCharacterPosition.Left)
    {
        ShowDialog(key, position, Finish);
        _dialogEndsStep = true;
    }

    /// <summary>Shows a dialog that the player can tap away while the step goes on.</summary>
    protected void SayMeanwhile(string key) => ShowDialog(key, DialogCharacterPosition.Left, HideDialog);

    /// <summary>Shows a dialog beside an arrow. It takes no taps.</summary>
    protected void Say(string key, DialogCharacterPosition position = DialogCharacterPosition.Left) => ShowDialog(key, position, onTap: null);

    protected void HideDialog()
    {
        service.DialogService.Hide(_dialog);
        _dialog = null;
        _dialogEndsStep = false;
    }

    /// <summary>Lets the camera follow something.</summary>
    protected void FocusOn(KeyObject? thing)
    {
        if (thing is not null) service.FocusProvider.SetTarget(thing.GetFocusProvider());
    }

    /// <summary>Lets the camera look at the middle between two things. Otherwise a dialog at the bottom would cover one of them.</summary>
    protected void FocusBetween(KeyObject? first, KeyObject? second)
    {
        if (first is null || second is null)
        {
            FocusOn(first);
            return;
        }

        var (firstPlace, secondPlace) = (first.GetFocusProvider(), second.GetFocusProvider());
        service.FocusProvider.SetTarget(() => (firstPlace() + secondPlace()) / 2);
    }

    /// <summary>Lets the camera follow something until the step ends, from so far away that an arrow has room above a tall building.</summary>
    protected void ShowWhole(KeyObject? thing)
    {
        service.TutorialZoomController.SmoothZoom(service.TutorialZoomController.GetTutorialCameraZoom());
        FocusOn(thing);
        OnFinish(service.FocusProvider.ClearTarget);
    }

    /// <summary>Marks something until the step ends. A mark disappears by itself, and the player may take longer than that.</summary>
    protected void KeepMarked(KeyObject thing)
    {
        service.MarkerSystem.MarkKeyObject(thing);
        After(GroundHighlight.Seconds, () => KeepMarked(thing));
    }

    protected void Highlight(IUIAnimation animation)
    {
        animation.Show();
        OnFinish(() => animation.Hide());
    }

    /// <summary>Sets the area for the expected tap, for the next arrow.</summary>
    /// <param name="offset">the offset from the tip of the arrow to the middle of the area</param>
    protected void ArrowSetTarget(Vector2 offset, Vector2? size = null)
    {
        service.ArrowService.SetTargetButtonOffset(offset);
        if (size is not null) service.ArrowService.SetTargetButtonSize(size.Value);
    }

    protected void ArrowButton(ArrowType type, View button) => service.ArrowService.ShowButton(type, button, TakeArrow());

    /// <summary>Points at a button, but leaves the whole screen to the player until the step ends.</summary>
    /// <param name="onPress">is called at each press, wherever it is</param>
    protected void OnlyPointAt(ArrowType type, View button, Action? onPress = null)
    {
        service.State.TutorialWaitsForWindows = true;
        service.ScreenBlockSystem.UnblockScreen();
        OnFinish(() =>
        {
            service.State.TutorialWaitsForWindows = false;
            service.ScreenBlockSystem.BlockScreen();
        });
        _hasArrow = true;
        service.ArrowService.ShowScreenWithoutBlockScreen(type, () => service.ArrowServiceUtils.FindButton(type, button), onPress);
    }

    /// <summary>Points at the plate of a building or a stand.</summary>
    protected void ArrowShield(MapObject bearer) => service.ArrowService.ShowShield(ArrowType.Down, bearer.GetShieldPosition(), TakeArrow());

    /// <summary>Points at a place of the city. A tap on the arrow counts, and so does one on what stands below it.</summary>
    protected void ArrowObject(Vector3 place)
    {
        ArrowSetTarget(new(0, -180), new(700, 760));
        service.ArrowService.ShowObject(ArrowType.Down, place, TakeArrow());
    }

    /// <summary>
    /// Ends the step when the player taps beside the arrow. This is for a dialog that a tap anywhere ends, since the arrow takes the taps
    /// first.
    /// </summary>
    protected void FinishOnMissClick() => _endsOnMissClick = true;

    protected void ArrowHide()
    {
        if (!_hasArrow) return;
        _hasArrow = false;
        service.DialogService.HideMissClickDialog();
        service.ArrowService.Hide();
    }

    Action TakeArrow()
    {
        _hasArrow = true;
        service.ArrowService.HandleMissClick(OnMissClick);
        return Click;
    }

    void OnMissClick()
    {
        if (_endsOnMissClick) Finish();
        else OnMissClickShowDialog();
    }

    /// <summary>
    /// Reminds a player who has tapped beside the arrow. The reminder is at the top, since the radar and the menu would make room for one at
    /// the bottom, and the arrow may point at them.
    /// </summary>
    void OnMissClickShowDialog() => service.DialogService.ShowMissClickDialog(new()
    {
        MessageLocalizationKey = "text_tutorial_return_to_quest",
        Position = DialogCharacterPosition.Right,
        IsAtTop = true,
        SortingOrder = LayerOrder.Arrow,
    });

    void ShowDialog(string key, DialogCharacterPosition position, Action? onTap)
    {
        HideDialog();
        _dialog = service.DialogService.ShowDialog(new()
        {
            MessageLocalizationKey = key,
            Position = position,
            IsAtTop = TalksAtTop,
            Type = onTap is null ? DialogType.Message : DialogType.MessageOverlayAndUnderlineWithoutBlackBackground,
            UnderlineMessageLocalizationKey = GameConst.KEY_TAP_TO_CONTINUE,
            OnOverlayClick = onTap,
            OnDialogClick = onTap,
        });
    }

    void LosePatience()
    {
        Log.Warning($"The tutorial step {stepName} makes no progress.");
        _waitedForGame = 0;
        if (_hasRetried) Finish();
        else Retry();
        _hasRetried = true;
    }
}

/// <summary>Lets the guide say something. A tap goes on.</summary>
public class DialogStep(ServiceContainer service, string stepName, string key) : BaseTutorialStep(service, stepName)
{
    protected override void Exec() => SayAndFinish(key);
}
