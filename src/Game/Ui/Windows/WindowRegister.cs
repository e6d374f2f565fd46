namespace Ostrevia.Game;

/// <summary>Says when a requested window appears.</summary>
public enum WindowPlace
{
    /// <summary>The window appears at once, above the window that is open.</summary>
    OverTop,

    /// <summary>
    /// The window appears at once, even when a window of its kind is already open. With the other two values, a request for a second window of
    /// the same kind is dropped, unless it has another uid.
    /// </summary>
    OverItsKind,

    /// <summary>The window appears when all windows before it have closed.</summary>
    InTurn,
}

public static class WindowRegister
{
    /// <summary>Makes a message open a window. The constructor of the model gets the message, and the services for which it asks.</summary>
    public static void AddWindow<TMessage, TView, TModel, TViewModel>(this ServicesSystem services, WindowPlace place = WindowPlace.OverTop)
        where TMessage : notnull
        where TView : WindowView, new()
        where TModel : WindowModel
        where TViewModel : ZCViewBinder<TModel, TView>, new()
    {
        var queue = services.Get<IWindowQueueController>();
        services.Get<IMessageService>().AddListener<TMessage>(message =>
            queue.Show<TView, TModel, TViewModel>(services.New<TModel>(message), place));
    }

    /// <param name="uid">a number that distinguishes several windows of one kind, when they may wait or be open at the same time</param>
    public static void Show<TView, TModel, TViewModel>(this IWindowQueueController queue, TModel model, WindowPlace place = WindowPlace.OverTop, int uid = 0)
        where TView : WindowView, new()
        where TModel : WindowModel
        where TViewModel : ZCViewBinder<TModel, TView>, new()
    {
        var request = new WindowViewData<TView, TModel, TViewModel>(model, place is WindowPlace.OverItsKind ? queue.NewUid() : uid);
        if (place is WindowPlace.InTurn) queue.ShowWindow(request);
        else queue.ShowWindowOverTop(request);
    }
}
