using System.Numerics;
using static Ostrevia.Game.DialogService;

namespace Ostrevia.Game;

/// <summary>
/// The base of all steps. When a step ends, its arrow, dialog, delayed calls and subscriptions end, too. A step waits for the player as long as
/// he likes. It does not wait for the game for ever: after some time without progress it tries its work again, and the next time it is skipped.
/// </summary>
public abstract class BaseTutorialStep(ServiceContainer service, string stepName)
{
    protected const float DO_UPDATE_DELAY_TIME = 0.5f;

    /// <summary>How long a step waits for the game before it tries again, in seconds.</summary>
    const float Patience = 45;

    /// <summary>How slowly the guide appears where a lesson begins, in seconds.</summary>
    public const float CalmEntrance = 0.8f;

    Action? _cleanUp;
    IWindowViewData? _dialog;
    Action? _onDialogTap;
    bool _dialogEndsStep;
    bool _hasArrow, _endsOnMissClick;
    bool _hasRetried;
    float _wait;
    float _waitedForGame;

    public string StepName => stepName;

    /// <summary>How long the guide slides in when the step begins to speak, in seconds.</summary>
    public float Entrance { get; init; } = 0.2f;

    public bool IsFinish { get; private set; }

    /// <summary>Whether the tutorial goes on after this step. False ends the whole tutorial.</summary>
    public bool CanContinueTutorial { get; protected set; } = true;

    /// <summary>Whether the step before this one has to run again, because this step could not do its work.</summary>
    public bool GoesBack { get; private set; }

    protected ServiceContainer Service => service;
    protected virtual bool WaitsForPlayer => _hasArrow || _dialogEndsStep;
    protected bool IsTalking => _dialog is not null;

    /// <summary>Whether the step can do anything in this city. If not, it is skipped.</summary>
    protected virtual bool IsPossible => true;

    /// <summary>
    /// Whether the guide speaks at the top of the screen. This is for steps whose subject would be covered by a dialog at the bottom.
    /// </summary>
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
        // In a dialog, the back key does the same as a tap.
        if (service.State.TutorialLeads && service.Root.Keyboard.IsPressed(Key.Escape)) _onDialogTap?.Invoke();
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

    /// <summary>Called when the step has waited too long for the game. Steps override this method to try their work again.</summary>
    protected virtual void Retry() { }

    protected void GoBack()
    {
        GoesBack = true;
        Finish();
    }

    /// <summary>Adds an action for the end of the step. It is also called when the step is skipped.</summary>
    protected void OnFinish(Action cleanUp) => _cleanUp += cleanUp;

    protected void After(float seconds, Action call)
    {
        var delay = service.Stage.Tweens.Call(seconds, call);
        OnFinish(() => delay.Kill());
    }

    /// <summary>Shows a dialog. A tap anywhere on the screen ends the step.</summary>
    protected void SayAndFinish(string key, DialogCharacterPosition position = DialogCharacterPosition.Left)
    {
        ShowDialog(key, position, Finish);
        _dialogEndsStep = true;
    }

    /// <summary>Shows a dialog that the player can tap away while the step goes on.</summary>
    protected void SayMeanwhile(string key) => ShowDialog(key, DialogCharacterPosition.Left, HideDialog);

    /// <summary>Shows a dialog that does not react to taps. The step itself shows the player what to tap, for example with an arrow.</summary>
    protected void Say(string key, DialogCharacterPosition position = DialogCharacterPosition.Left) => ShowDialog(key, position, onTap: null);

    protected void HideDialog()
    {
        service.DialogService.Hide(_dialog);
        _dialog = null;
        _onDialogTap = null;
        _dialogEndsStep = false;
    }

    /// <summary>Lets the camera follow a building, a vehicle or a walker.</summary>
    protected void FocusOn(KeyObject? thing)
    {
        if (thing is not null) service.FocusProvider.SetTarget(thing.GetFocusProvider());
    }

    /// <summary>
    /// Lets the camera look at the middle between two things, since a dialog at the bottom would otherwise cover one of them.
    /// </summary>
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

    /// <summary>
    /// Lets the camera follow a thing until the step ends. The camera is so far away that an arrow has room above a tall building.
    /// </summary>
    protected void ShowWhole(KeyObject? thing)
    {
        service.TutorialZoomController.SmoothZoom(service.TutorialZoomController.GetTutorialCameraZoom());
        FocusOn(thing);
        OnFinish(service.FocusProvider.ClearTarget);
    }

    /// <summary>Marks a thing, and renews the mark until the step ends. Each mark disappears by itself after a while.</summary>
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

    /// <summary>Sets where the next arrow expects a tap.</summary>
    /// <param name="offset">the way from the place at which the arrow points to the middle of the area that takes the tap</param>
    protected void ArrowSetTarget(Vector2 offset, Vector2? size = null)
    {
        service.ArrowService.SetTargetButtonOffset(offset);
        if (size is not null) service.ArrowService.SetTargetButtonSize(size.Value);
    }

    protected void ArrowButton(ArrowType type, View button) => service.ArrowService.ShowButton(type, button, TakeArrow());

    /// <summary>Points at the plate of a building or a stand.</summary>
    protected void ArrowShield(MapObject bearer) => service.ArrowService.ShowShield(ArrowType.Down, bearer.GetShieldPosition(), TakeArrow());

    /// <summary>Points at a place of the city. The player can tap the arrow or what stands below it.</summary>
    protected void ArrowObject(Vector3 place)
    {
        ArrowSetTarget(new(0, -180), new(700, 760));
        service.ArrowService.ShowObject(ArrowType.Down, place, TakeArrow());
    }

    /// <summary>
    /// Lets a tap beside the arrow end the step. This is for a dialog that ends at any tap. The arrow blocks the screen, so such a tap does not
    /// reach the dialog.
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
    /// Reminds a player who has tapped beside the arrow. Unless the guide is already speaking, the reminder appears in the half of the screen at
    /// which the arrow does not point. So it covers neither the arrow nor its target.
    /// </summary>
    void OnMissClickShowDialog() => service.DialogService.ShowMissClickDialog(new()
    {
        MessageLocalizationKey = "text_tutorial_return_to_quest",
        Position = DialogCharacterPosition.Right,
        IsAtTop = service.ArrowService.Tip is not { } tip || tip.Y < service.Root.Size.Y / 2,
        SortingOrder = LayerOrder.Arrow,
    });

    void ShowDialog(string key, DialogCharacterPosition position, Action? onTap)
    {
        HideDialog();
        _onDialogTap = onTap;
        _dialog = service.DialogService.ShowDialog(new()
        {
            MessageLocalizationKey = key,
            Position = position,
            IsAtTop = TalksAtTop,
            Type = onTap is null ? DialogType.Message : DialogType.MessageOverlayAndUnderlineWithoutBlackBackground,
            UnderlineMessageLocalizationKey = GameConst.KEY_TAP_TO_CONTINUE,
            AnimationDuration = Entrance,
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
