namespace Ostrevia.Game;

public interface IComponentsService
{
    void CreateCityComponents(KeyObject keyObject);
    void CreateAirportComponents(KeyObject keyObject);
    T? GetComponent<T>(KeyObject keyObject) where T : class;
    List<T> GetComponents<T>(KeyObject keyObject) where T : class;
    void RemoveAllComponents(KeyObject keyObject);
}

public sealed class StandInComponents : IComponentsService
{
    public void CreateCityComponents(KeyObject keyObject) { }
    public void CreateAirportComponents(KeyObject keyObject) { }
    public T? GetComponent<T>(KeyObject keyObject) where T : class => null;
    public List<T> GetComponents<T>(KeyObject keyObject) where T : class => [];
    public void RemoveAllComponents(KeyObject keyObject) { }
}

public static class ComponentServiceRegister
{
    public static void AddComponentsService(this ServicesSystem services) => services.Add<IComponentsService, StandInComponents>();
}
