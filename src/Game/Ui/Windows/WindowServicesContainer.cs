/*
 * Bundles four shared services behind one interface, so that a window's model can ask for them
 * with a single constructor parameter.
 */
namespace Ostrevia.Game;

/// <summary>The services that almost every window needs.</summary>
public interface IWindowServicesContainer
{
    IWindowQueueController WindowQueueController { get; }
    ILocalizationService LocalizationService { get; }
    ITimeService TimeService { get; }
    IMessageService MessageService { get; }
}

/// <summary>
/// The parameters become the properties that implement the interface, so a service added there
/// needs a parameter with the same name and type here.
/// </summary>
public sealed record WindowServicesContainer(
    IWindowQueueController WindowQueueController,
    ILocalizationService LocalizationService,
    ITimeService TimeService,
    IMessageService MessageService) : IWindowServicesContainer;

public static class WindowToolsRegister
{
    public static void AddWindowServicesContainer(this ServicesSystem services) => services.Add<IWindowServicesContainer, WindowServicesContainer>();
}
