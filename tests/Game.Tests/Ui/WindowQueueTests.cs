namespace Ostrevia.Game.Tests;

public sealed class WindowQueueTests : IDisposable
{
    readonly WindowStage _windows = new();
    readonly List<string> _heard = [];

    public WindowQueueTests()
    {
        Queue.OnWindowActivated += request => _heard.Add($"on {request.UID}");
        Queue.OnWindowDeactivated += request => _heard.Add($"off {request.UID}");
    }

    WindowQueueController Queue => _windows.Queue;
    Hands Hands => _windows.Hands;

    public void Dispose() => _windows.Dispose();

    [Fact]
    public void WindowsWaitForEachOtherOrLieAboveEachOther()
    {
        var (first, second, above) = (Popup(1), Popup(2), Popup(3));
        Queue.ShowWindow(first);
        Queue.ShowWindow(second);
        Queue.ShowWindowOverTop(above);
        Queue.ShowWindow(Popup(2));
        Hands.Wait(1);
        Assert.True(first.GetView()!.Order < above.GetView()!.Order);
        Assert.Null(second.GetView());

        Hands.Tap(above.GetView()!.CloseButton!);
        Hands.Wait(1);
        Queue.CloseTopWindow();
        Hands.Wait(1);
        Assert.Equal(["on 1", "on 3", "off 3", "on 1", "off 1", "on 2"], _heard);
        Assert.True(Hands.Sees(second.GetView()!));
    }

    [Fact]
    public void BehindAFullScreenWindowNothingIsDrawn()
    {
        var (popup, full, above) = (Popup(1), FullScreen(2), Popup(3));
        Queue.ShowWindow(popup);
        Queue.ShowWindowOverTop(full);
        Hands.Wait(1);
        Queue.ShowWindowOverTop(above);
        Hands.Wait(1);
        Assert.False(Hands.Sees(popup.GetView()!));
        Assert.Equal(1, ((SampleModel)popup.GetModel()).Covered);
        Assert.True(Hands.Sees(above.GetView()!));
        Assert.True(_windows.City.IsCovered);
        Assert.False(_windows.Overlay.HUDParent.Visible);

        // The last popup below the full-screen window goes: the city stays hidden.
        Queue.CloseWindow(popup);
        Assert.True(_windows.City.IsCovered);
        Queue.CloseWindow(full);
        Assert.False(_windows.City.IsCovered);
        Assert.True(_windows.Overlay.HUDParent.Visible);
        Assert.True(Hands.Sees(above.GetView()!));
    }

    static WindowViewData<SampleWindow, SampleModel, SampleViewModel> Popup(int uid) => new(new SampleModel(), uid);

    static WindowViewData<SampleFullWindow, SampleModel, SampleFullViewModel> FullScreen(int uid) => new(new SampleModel(), uid);
}
