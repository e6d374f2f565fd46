/*
 * Checks how ServicesSystem stores single services by type and groups of objects in role
 * containers. Single services may not be replaced, while a container accepts more until a locking
 * wrapper has been flushed.
 */
namespace Ostrevia.Game.Tests;

public class ServicesTests
{
    [Fact]
    public void AServiceIsAddedOnceAndFoundByItsKey()
    {
        var services = new ServicesSystem();
        var first = new MessageService();
        services.Add<IMessageService>(first);
        // The inferred key is MessageService, so this is a second entry and no duplicate. GetAll
        // goes by what an entry can be used as and lists the object twice.
        services.Add(first);

        var error = Assert.Throws<InvalidOperationException>(() => services.Add<IMessageService>(new MessageService()));
        Assert.Equal("Multiple references for singleton dependency of type IMessageService", error.Message);
        Assert.Same(first, services.Get<IMessageService>());
        Assert.Equal([first, first], services.GetAll<IMessageService>());
        Assert.Throws<KeyNotFoundException>(() => services.Get<ITimeService>());
    }

    [Fact]
    public void ARoleContainerStaysOpenUnlessItLocks()
    {
        var services = new ServicesSystem();
        services.AddToContainer<object>("first");
        var items = services.GetContainer<object>().FlushItems();
        services.AddToContainer<object>(2);
        // The list was fetched before 2 was added and still shows it, so FlushItems hands out a
        // live view and does not empty the container.
        Assert.Equal(["first", 2], items);
        Assert.Equal(2, services.GetContainer<object>().GetRef<int>());
        Assert.Throws<InvalidOperationException>(() => services.GetContainer<object>().GetRef<Stage>());

        var locked = new LockableBaseServiceContainers<object>(services.GetContainer<object>());
        locked.Add(3);
        Assert.Equal(["first", 2, 3], locked.FlushItems());
        // The flush just above closed the wrapper; the 3 added before it was still accepted.
        Assert.Throws<InvalidOperationException>(() => locked.Add(4));
    }
}
