namespace Ostrevia.Game;

public static class EventWindowMessageListener
{
    /// <summary>
    /// Makes a message open the window of an event. The constructor of the model gets the message, and the services for which it asks.
    /// </summary>
    /// <param name="whenOnTop">is called when such a window is already on top; if this is null, the message then changes nothing</param>
    public static void AddEventWindow<TMessage, TView, TModel, TViewModel>(this ServicesSystem services, Action<TModel, TMessage>? whenOnTop = null)
        where TMessage : IEventWindowMessage
        where TView : WindowView, new()
        where TModel : WindowModel
        where TViewModel : ZCViewBinder<TModel, TView>, new()
    {
        var queue = services.Get<IWindowQueueController>();
        var messages = services.Get<IMessageService>();
        messages.AddListener<TMessage>(Open);
        messages.AddListener<EventWindowMessageClose>(_ => OnTop()?.CloseWindow());

        void Open(TMessage message)
        {
            if (message.GameEvent.IsFinished) return;
            if (OnTop() is { } model) whenOnTop?.Invoke(model, message);
            else queue.Show<TView, TModel, TViewModel>(services.New<TModel>(message), message.ShowOverTop ? WindowPlace.OverTop : WindowPlace.InTurn);
        }

        TModel? OnTop() => queue.TopWindow?.GetModel() as TModel;
    }
}
