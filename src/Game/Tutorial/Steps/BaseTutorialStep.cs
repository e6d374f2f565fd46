using System.Numerics;
using static Ostrevia.Game.DialogService;

namespace Ostrevia.Game;

/// <summary>
/// One step of a tutorial. Its arrow, its dialog, its delayed calls and its subscriptions end with it. It waits for the player for
/// ever, but not for the game: without progress it does its work again, and after a second time it is passed over.
/// </summary>
public abstract class BaseTutorialStep(ServiceContainer service, string stepName)
{
    protected const float DO_UPDATE_DELAY_TIME = 0.5f;

    /// <summary>Seconds for which a step waits for the game.</summary>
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

    /// <summary>False ends the whole tutorial.</summary>
    public bool CanContinueTutorial { get; protected set; } = true;

    /// <summary>It has finished without its work done, and the step before it is to run again.</summary>
    public bool GoesBack { get; private set; }

    protected ServiceContainer Service => service;
    protected virtual bool WaitsForPlayer => _hasArrow || _dialogEndsStep;
    protected bool IsTalking => _dialog is not null;

    /// <summary>False when the city has nothing for the step to show: it is passed over.</summary>
    protected virtual bool IsPossible => true;

    /// <summary>True where a dialog at the foot of the screen would cover what the step is about.</summary>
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

    /// <summary>In the step's first frame, and then twice a second.</summary>
    protected virtual void DoUpdate() { }

    /// <summary>The player has tapped where the step's arrow points.</summary>
    protected virtual void Click() => Finish();

    /// <summary>What the step waits for has not come.</summary>
    protected virtual void Retry() { }

    protected void GoBack()
    {
        GoesBack = true;
        Finish();
    }

    /// <summary>Runs when the step ends, in whichever way.</summary>
    protected void OnFinish(Action cleanUp) => _cleanUp += cleanUp;

    protected void After(float seconds, Action call)
    {
        var delay = service.Stage.Tweens.Call(seconds, call);
        OnFinish(() => delay.Kill());
    }

    /// <summary>A dialog whose tap ends the step.</summary>
    protected void SayAndFinish(string key, DialogCharacterPosition position = DialogCharacterPosition.Left)
    {
        ShowDialog(key, position, Finish);
        _dialogEndsStep = true;
    }

    /// <summary>A dialog that the player may tap away while the step goes on.</summary>
    protected void SayMeanwhile(string key) => ShowDialog(key, DialogCharacterPosition.Left, HideDialog);

    /// <summary>A dialog that takes no taps, beside an arrow.</summary>
    protected void Say(string key, DialogCharacterPosition position = DialogCharacterPosition.Left) => ShowDialog(key, position, onTap: null);

    protected void HideDialog()
    {
        service.DialogService.Hide(_dialog);
        _dialog = null;
        _dialogEndsStep = false;
    }

    /// <summary>The camera follows it.</summary>
    protected void FocusOn(KeyObject? thing)
    {
        if (thing is not null) service.FocusProvider.SetTarget(thing.GetFocusProvider());
    }

    /// <summary>The camera keeps the middle between the two in view, or a dialog at the foot of the screen would cover one of them.</summary>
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

    /// <summary>The camera follows it until the step ends, from so far that an arrow has room above a tall building.</summary>
    protected void ShowWhole(KeyObject? thing)
    {
        service.TutorialZoomController.SmoothZoom(service.TutorialZoomController.GetTutorialCameraZoom());
        FocusOn(thing);
        OnFinish(service.FocusProvider.ClearTarget);
    }

    /// <summary>A mark ends by itself, and the player may take longer than that.</summary>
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

    /// <summary>The area that takes the tap, for the next arrow.</summary>
    /// <param name="offset">from the arrow's tip to the middle of the area</param>
    protected void ArrowSetTarget(Vector2 offset, Vector2? size = null)
    {
        service.ArrowService.SetTargetButtonOffset(offset);
        if (size is not null) service.ArrowService.SetTargetButtonSize(size.Value);
    }

    protected void ArrowButton(ArrowType type, View button) => service.ArrowService.ShowButton(type, button, TakeArrow());

    /// <summary>Gives the screen to the player until the step ends, and leaves every tap to the game.</summary>
    /// <param name="onPress">at each press, wherever that is</param>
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

    /// <summary>Points down at the plate of a building or stand.</summary>
    protected void ArrowShield(MapObject bearer) => service.ArrowService.ShowShield(ArrowType.Down, bearer.GetShieldPosition(), TakeArrow());

    /// <summary>Points down at a place of the city. A tap on the arrow counts, and one on what stands below.</summary>
    protected void ArrowObject(Vector3 place)
    {
        ArrowSetTarget(new(0, -180), new(700, 760));
        service.ArrowService.ShowObject(ArrowType.Down, place, TakeArrow());
    }

    /// <summary>Beside a dialog that a tap anywhere ends: the arrow takes the taps first.</summary>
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

    /// <summary>At the top, since radar and menu give way to a dialog at the foot, and the arrow may point there.</summary>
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
            UnderlineMessageLocalizationKey = "text_tap_to_continue",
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

/// <summary>The guide says something, and a tap goes on.</summary>
public class DialogStep(ServiceContainer service, string stepName, string key) : BaseTutorialStep(service, stepName)
{
    protected override void Exec() => SayAndFinish(key);
}
