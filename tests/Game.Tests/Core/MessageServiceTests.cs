/*
 * Checks that MessageService copes with listeners that change the list, or send again, from inside
 * a delivery. A small Listener wraps a delegate, and one list records the order in which
 * everything was heard.
 */
namespace Ostrevia.Game.Tests;

public class MessageServiceTests
{
    [Fact]
    public void ListenersMayComeAndGoWhileAMessageIsDelivered()
    {
        var bus = new MessageService();
        var heard = new List<string>();
        var last = new Listener<string>(text => heard.Add($"last {text}"));
        Listener<string> once = null!;
        once = new(text =>
        {
            heard.Add($"once {text}");
            bus.RemoveListener(once);
            bus.AddListener(last);
            // The nested send finishes first, so "object a" comes before "last a".
            bus.SendMessage<object>(text);
        });
        bus.AddListener(once);
        bus.AddListener(last);
        bus.AddListener(new Listener<object>(text => heard.Add($"object {text}")));

        bus.SendMessage("a");
        bus.SendMessage("b");
        bus.RemoveListener(once);
        // Delivery goes by the type argument: an int reaches neither the string nor the object
        // listener.
        bus.SendMessage(1);

        // The second registration of last, made during "a", counts only from "b" on, which is
        // therefore heard twice.
        Assert.Equal(["once a", "object a", "last a", "last b", "last b"], heard);
    }

    sealed class Listener<T>(Action<T> receive) : IListener<T>
    {
        public void ReceiveMessage(T message) => receive(message);
    }
}
