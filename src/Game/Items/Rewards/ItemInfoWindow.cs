namespace Ostrevia.Game;

/// <summary>Until there is a window that leads to items, a hint tells what an item is.</summary>
public sealed class StandInItemInfo
{
    public StandInItemInfo(IMessageService messages, RootCanvas screen) =>
        messages.AddListener<ItemInfoMessage>(message => messages.SendMessage(new ItemHintPopupMessage(message.Item, new(screen.Pointer.Position, default))));
}

public static class ItemInfoWindowControllerRegister
{
    public static void AddItemInfoWindowController(this ServicesSystem services) => services.New<StandInItemInfo>();
}
