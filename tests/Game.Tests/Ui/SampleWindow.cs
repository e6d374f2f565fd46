/*
 * Supplies the plain window, model and view model that the window tests share. The view model is
 * generic, so one binding serves every subclass of the window.
 */
namespace Ostrevia.Game.Tests;

class SampleModel : WindowModel
{
    public ObservableString Text { get; } = new("Hello");
    public UiViewTextButtonModel Next { get; } = new();
    /// <summary>
    /// Goes up when a full-screen window hides this one and down when it is shown again, so 1 means
    /// covered once.
    /// </summary>
    public int Covered { get; private set; }

    public override void FullScreenHide() => Covered++;
    public override void FullScreenShow() => Covered--;
}

class SampleWindow(Frame frame) : WindowView(frame)
{
    public readonly Label Text = Labels.Body();
    public readonly TextButton Next = Buttons.Green();

    public SampleWindow() : this(Frames.Popup("Sample")) => Body.Add(new Column(Text, Next) { Spacing = 24 });
}

sealed class SampleFullWindow : SampleWindow
{
    /// <summary>
    /// Next is bound but not placed here, so it cannot be tapped in this window.
    /// </summary>
    public SampleFullWindow() : base(Frames.FullScreen("Sample")) => Body.Add(Text);
}

sealed class SampleViewModel<TWindow> : ZCViewBinder<SampleModel, TWindow> where TWindow : SampleWindow
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new StringBinder(Model.Text, View.Text),
        new UiViewButtonBinder().Setup(Model.Next, View.Next),
    ];
}
